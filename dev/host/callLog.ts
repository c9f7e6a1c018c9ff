export type Call = { module: string; operation: string; args: readonly unknown[]; at: number };

/** Keeps a note of every call that the screen makes on what the app offers it. */
export function createCallLog() {
  const calls: Call[] = [];
  const record = (module: string, operation: string, args: readonly unknown[]) =>
    calls.push({ module, operation, args: args.map(toSerializable), at: Date.now() });
  return {
    record,
    calls: (module?: string) => calls.filter((call) => module === undefined || call.module === module),
    /** The same module; its operations are noted before they run. */
    logCalls<Module extends object>(name: string, module: Module): Module {
      return new Proxy(module, {
        get(target, key) {
          const member: unknown = Reflect.get(target, key);
          if (typeof member !== 'function') return member;
          return (...args: unknown[]) => {
            record(name, String(key), args);
            return member.apply(target, args);
          };
        },
      });
    },
  };
}
export type CallLog = ReturnType<typeof createCallLog>;

/** As it was at the time of the call, in a form that leaves the page. Callbacks and components do not. */
function toSerializable(value: unknown): unknown {
  try {
    return JSON.parse(JSON.stringify(value) ?? 'null');
  } catch {
    return String(value);
  }
}
