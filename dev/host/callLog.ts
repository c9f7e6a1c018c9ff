export type Call = { module: string; operation: string; args: readonly unknown[]; at: number };

/** Records the screen's calls to the host's modules, for tests and `devHost.calls()`. */
export function createCallLog() {
  const calls: Call[] = [];
  const record = (module: string, operation: string, args: readonly unknown[]) =>
    calls.push({ module, operation, args: args.map(toSerializable), at: Date.now() });
  return {
    record,
    calls: (module?: string) => calls.filter((call) => module === undefined || call.module === module),
    /** Wraps the module so that each call is recorded before it runs. */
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

/** Copies the value as JSON: later changes don't reach the log, and Playwright can read it. Drops functions. */
function toSerializable(value: unknown): unknown {
  try {
    return JSON.parse(JSON.stringify(value) ?? 'null');
  } catch {
    return String(value);
  }
}
