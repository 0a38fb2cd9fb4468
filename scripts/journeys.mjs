#!/usr/bin/env node
// Plays the journeys, or those named, in a browser: `npm run build:browser` first.
import { spawnSync } from 'node:child_process';
import { bundle } from './run.mjs';

const [journeys, service] = [await bundle('journeys/main.ts'), await bundle('local-service/main.ts')];
const { status } = spawnSync(process.execPath, ['--enable-source-maps', journeys, service, ...process.argv.slice(2)], { stdio: 'inherit' });
process.exit(status ?? 1);
