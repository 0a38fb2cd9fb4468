import { type ChildProcess, spawn } from 'node:child_process';

export function startService(file: string, port = '0'): Promise<{ port: string; process: ChildProcess }> {
  const service = spawn(process.execPath, ['--enable-source-maps', file], {
    env: { ...process.env, PORT: port, MARKETS: 'open' },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  return new Promise((resolve, reject) => {
    service.on('exit', (code) => reject(new Error(`The local service ended with ${code}`)));
    service.stdout.on('data', (chunk: Buffer) => {
      const port = /localhost:(\d+)/.exec(chunk.toString())?.[1];
      if (port) resolve({ port, process: service });
    });
  });
}
