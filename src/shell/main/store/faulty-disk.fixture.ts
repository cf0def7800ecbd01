import type * as Files from "node:fs/promises";

/** Whether an operation fails, by its name and by how many operations have run since the fault began. */
export type Fault = (operation: string, since: number) => boolean;

export const disk = { fault: null as Fault | null, since: 0 };

/** For a test's mock of "node:fs/promises": the real operations, which fail as `disk` says. */
export function faultyFiles(real: typeof Files) {
  const faulty = Object.entries(real).map(([name, operation]) => {
    if (typeof operation !== "function") return [name, operation];
    const run = async (...args: unknown[]) => {
      const since = disk.since++;
      if (!disk.fault || since < 0 || !disk.fault(name, since)) {
        // Waiting for the real disk would only make the test slow.
        if (name === "writeFile") args[2] = { ...(args[2] as object), flush: false };
        return Reflect.apply(operation, real, args);
      }
      if (name === "writeFile" && since === 0) {
        const content = args[1] as string | Buffer;
        await real.writeFile(args[0] as string, content.slice(0, content.length / 2));
      }
      throw Object.assign(new Error(`${name} failed`), { code: "EIO" });
    };
    return [name, run];
  });
  return Object.fromEntries(faulty);
}

export const FAULTS: Record<string, Fault> = {
  "one failure": (_operation, since) => since === 0,
  "a crash": () => true,
  "a full disk": (operation) => ["writeFile", "mkdir", "cp"].includes(operation),
  "a read-only folder": (operation) => ["writeFile", "mkdir", "cp", "rename", "rm"].includes(operation),
};
