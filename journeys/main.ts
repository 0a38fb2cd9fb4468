import { accounts } from './accounts';
import { play } from './browser';
import { gallery } from './gallery';
import { links } from './links';
import { newcomer } from './newcomer';
import { overlays } from './overlays';
import { returning } from './returning';
import { session } from './session';

const journeys = { newcomer, session, returning, accounts, links, overlays, gallery };

const [serviceFile = '', ...names] = process.argv.slice(2);
let failed = 0;
let passed = 0;
for (const [name, journey] of Object.entries(journeys)) {
  if (names.length > 0 && !names.includes(name)) continue;
  const startedAt = Date.now();
  try {
    await play(name, serviceFile, journey);
    passed++;
    console.log(`✓ ${name} (${Date.now() - startedAt} ms)`);
  } catch (error) {
    failed++;
    console.error(`✗ ${name}\n`, error);
  }
}
console.log(`${passed} passed, ${failed} failed`);
process.exit(failed > 0 || passed === 0 ? 1 : 0);
