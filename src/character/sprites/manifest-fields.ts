// The kinds of value in a manifest. Each message completes a sentence that begins with the value's path.
import { z } from "zod";
import { isPathInsidePack } from "./sprite-paths";

export const NOT_AN_OBJECT = "必须是对象";

/** Keys that the shape does not list are accepted. */
export const record = <Shape extends z.ZodRawShape>(shape: Shape) => z.object(shape, NOT_AN_OBJECT);

export const text = z.string("必须是非空字符串").regex(/\S/);
export const textList = z.array(text, "必须是非空字符串数组").min(1);
export const flag = z.boolean("必须是布尔值");
export const finite = z.number("必须是有限数字");

export const atLeast = (low: number) => finite.min(low, `不能小于 ${low}`);
export const between = (low: number, high: number) => atLeast(low).max(high, `不能大于 ${high}`);
export const whole = (range: z.ZodNumber) => range.refine(Number.isInteger, "必须是整数");
export const fraction = between(0, 1);

export const oneOf = <const Word extends string>(words: readonly Word[], message: string) =>
  text.pipe(z.enum(words, message));

export const imagePath = text.refine(isPathInsidePack, "必须是 sprite pack 内部的相对路径");

export const firstRepeated = (names: readonly string[]) => names.find((name, at) => names.indexOf(name) < at);

/** Turns a function that names what is wrong with a well-formed value, if anything, into a check. */
export function rule<Value>(findFault: (value: Value) => string | undefined) {
  return z.superRefine<Value>((value, context) => {
    const message = findFault(value);
    if (message) context.addIssue({ code: "custom", message });
  });
}
