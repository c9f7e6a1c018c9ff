/** The chain's app keeps its log to itself: nothing the screen prints on a customer's phone may end up in it. */
export function silenceConsole(): void {
  for (const output of ['error', 'log', 'warn', 'debug', 'info'] as const) console[output] = () => {};
}
