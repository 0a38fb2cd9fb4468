#!/usr/bin/env node
// Plays the journeys, or those named, in a browser: `npm run build:browser` first. After "phones", on an Android phone and an iPhone.
import { spawnSync } from 'node:child_process';
import { bundle } from './run.mjs';

const [first, ...rest] = process.argv.slice(2);
const isOnPhones = first === 'phones';
const names = isOnPhones ? rest : process.argv.slice(2);
const [journeys, service] = [await bundle(`journeys/${isOnPhones ? 'phones' : 'main'}.ts`), await bundle('local-service/main.ts')];
const { status } = spawnSync(process.execPath, ['--enable-source-maps', journeys, service, ...names], { stdio: 'inherit' });
process.exit(status ?? 1);
