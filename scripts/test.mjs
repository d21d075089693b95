// Every check, side by side where one doesn't need another. Each step's output comes in one piece, when it ends.
import { spawn } from 'node:child_process';
import { availableParallelism } from 'node:os';

const startedAt = Date.now();

function run(step) {
  const child = spawn(`npm run --silent ${step}`, { shell: true });
  const output = [];
  for (const stream of [child.stdout, child.stderr]) stream.on('data', (piece) => output.push(piece));
  return new Promise((resolve) => {
    child.on('close', (status) => {
      const seconds = Math.round((Date.now() - startedAt) / 1000);
      console.log(`${Buffer.concat(output)}\n=== ${step} ${status === 0 ? 'passed' : 'FAILED'} after ${seconds} s\n`);
      if (status !== 0) process.exitCode = 1;
      resolve(status === 0);
    });
  });
}

// In shards, not in Jest's workers: it calls a worker hung that needs half a second to end, as any does under load.
const shards = Math.min(6, availableParallelism());
const unit = Array.from({ length: shards }, (_, index) => run(`unit -- --runInBand --shard=${index + 1}/${shards}`));

await Promise.all([run('check'), run('types'), ...unit, run('bundles').then((built) => built && run('journeys'))]);
console.log(process.exitCode ? 'Some checks FAILED.' : 'All checks passed.');
