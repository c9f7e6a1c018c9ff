import buildPage from './buildPage';
import { serve } from './serve';

const { PORT, npm_command, npm_config_host } = process.env;
const hot = process.argv.includes('--hot');
// In PowerShell, npm 10 loses the `--` of `npm start -- --host`, and takes the option for one of its own.
const host = process.argv.includes('--host') || npm_config_host ? '0.0.0.0' : undefined;
const start = (port: number) => serve({ port, host, worldFile: '.data/world.json', hot });

if (npm_command) endWithShell();
if (!hot) await buildPage();
const { address } = await start(Number(PORT ?? 4100)).catch((error: unknown) => {
  if (!isPortUnavailable(error)) throw error;
  if (!PORT) return start(0);
  console.error(`Port ${PORT} is unavailable.`);
  process.exit(1);
});
console.log(`The shopping list is ready: ${address}`);

/** Exits when npm's shell does: a signal to `npm start` ends only that shell, and this process would keep the port. */
function endWithShell() {
  const shell = process.ppid;
  setInterval(() => {
    if (process.ppid !== shell) process.exit();
  }, 100);
}

/** Whether another program uses the port, or the system doesn't allow it: Windows reserves some for virtual machines. */
function isPortUnavailable(error: unknown): boolean {
  return error instanceof Error && 'code' in error && (error.code === 'EADDRINUSE' || error.code === 'EACCES');
}
