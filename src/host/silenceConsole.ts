/** Keeps the screen's output on customers' phones out of the log of the chain's app. */
export function silenceConsole(): void {
  for (const output of ['error', 'log', 'warn', 'debug', 'info'] as const) console[output] = () => {};
}
