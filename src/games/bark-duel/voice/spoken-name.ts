const normalizeSpokenText = (text: string) => text.replace(/[\p{P}\s]/gu, "").toLowerCase();

/** The whole name among other words counts, and so does a part of it: three characters, or half of its letters. */
export function isNameSpoken(transcript: string, skillName: string): boolean {
  const [said, name] = [normalizeSpokenText(transcript), normalizeSpokenText(skillName)];
  const isSpelled = /[a-z]/.test(name);
  return said.includes(name) || (name.includes(said) && said.length >= (isSpelled ? name.length / 2 : 3));
}
