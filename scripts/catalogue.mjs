#!/usr/bin/env node
// Takes the catalogue that ships with the app from a running service, for a release: node scripts/catalogue.mjs
import { writeFileSync } from 'node:fs';

const service = process.env.EXPO_PUBLIC_SERVICE_URL ?? 'http://localhost:4010/live';
const lines = [];
let version = 0;
for (let hasMore = true; hasMore;) {
  const response = await fetch(`${service}/instrumentarium/v2/instruments/updates/${version}`);
  if (!response.ok) throw new Error(`The service answered with ${response.status}`);
  const page = await response.json();
  lines.push(JSON.stringify(page.instruments));
  ({ version, hasMore } = page);
}
// As src/features/instruments/market-data/instrumentUpdates.ts reads it.
writeFileSync('assets/instruments.db', [version, ...lines].join('\n'));
