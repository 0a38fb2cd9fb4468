/*
 * Runs the real oxlint over small source trees written to a temporary directory, with the
 * project's rule plugin loaded and one rule switched on. Each test gives a rule and some files,
 * and compares the places reported with those it expects. The directory is shared: a later test
 * overwrites files of the same path, and the others stay.
 */
import { execFileSync } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join, resolve } from 'node:path';

const house = mkdtempSync(join(tmpdir(), 'house-'));
afterAll(() => rmSync(house, { recursive: true }));

/** What the rule says of a house of these files. */
function lint(rule: string, files: Record<string, string>): string[] {
  // The plugin's path is made absolute because the linter runs inside the temporary directory. The
  // correctness category is off so that its rules add no findings.
  const config = { jsPlugins: [resolve('scripts/lint/houseRules.mjs')], categories: { correctness: 'off' }, rules: { [rule]: 'error' } };
  // The test's own files come last and so can replace these defaults.
  const all = { '.oxlintrc.json': JSON.stringify(config), 'local-service/a.ts': '', 'journeys/a.ts': '', 'bench/a.ts': '', ...files };
  for (const [file, text] of Object.entries(all)) {
    mkdirSync(join(house, dirname(file)), { recursive: true });
    writeFileSync(join(house, file), text);
  }
  // Oxlint exits with a failure code when it finds errors, which makes `execFileSync` throw. The
  // report is then read from the error, so the catch is the usual way for a test that expects
  // findings.
  let answer: string;
  try {
    answer = execFileSync(resolve('node_modules/.bin/oxlint'), ['--format', 'json'], { cwd: house, encoding: 'utf8' });
  } catch (error) {
    answer = (error as { stdout: string }).stdout;
  }
  const { diagnostics } = JSON.parse(answer) as { diagnostics: { filename: string; labels: { span: { line: number } }[] }[] };
  return diagnostics.map(({ filename, labels }) => `${filename}:${labels[0]?.span.line}`).toSorted();
}

test('a feature shows what others use and what its register file needs', () => {
  // Just the ring is reported, as only its own feature and its test import it. The register file,
  // another feature and the local service account for the rest.
  const found = lint('house/top-level-is-face', {
    'src/features/pies/registerPies.ts': "import './pieScreen';",
    'src/features/pies/pieScreen.ts': "import { a } from './pieRing'; a();",
    'src/features/pies/pieRing.ts': "import './page/hero';",
    'src/features/pies/pieRing.test.ts': "import './pieRing';",
    'src/features/pies/page/hero.ts': 'export {};',
    'src/features/pies/pieStore.ts': 'export {};',
    'src/features/pies/pieEndpoints.ts': 'export {};',
    'src/features/home/page/pies.ts': "export const load = () => import('@/features/pies/pieStore');",
    'local-service/features/pies.ts': "import '@/features/pies/pieEndpoints';",
  });
  expect(found).toEqual(['src/features/pies/pieRing.ts:1']);
});

test('a feature opens what stands above it, and takes nothing else from there', () => {
  const found = lint('house/features-point-down', {
    'src/features/pies/page/a.ts': `import { homeScreen, type HomeParams } from '@/features/home/homeScreen';
import { useOpenHome } from '@/features/home/ways';
import { homeScreen as other, homeTabs } from '@/features/home/homeScreen';
export const open = async () => (await import('@/features/home/openHomeFlow')).openHome();
export const load = () => import('@/features/home/homeStore');`,
    'src/features/home/page/a.ts': "import { pieStore } from '@/features/pies/pieStore';",
  });
  expect(found).toEqual(['src/features/pies/page/a.ts:3', 'src/features/pies/page/a.ts:5']);
});

test('nothing opens behind an answer of which nobody knows the press', () => {
  // The lines reported are those of the awaits, not of what opens after them. `kept` passes
  // because its wait goes through `continuePress`, and `quiet` because it opens nothing.
  const found = lint('house/answers-keep-press', {
    'src/features/pies/page/a.ts': `export const several = async () => {
  const [pie] = await Promise.all([readPie(), readLimits()]);
  if (!pie.ok) pie.error.handle();
};
export const begun = async (reading) => {
  const pie = await coverWhileSlow(reading);
  await pieScreen.open({ pie });
};
export const code = async () => (await import('./b')).openPie();
export const kept = async (reading) => {
  const pie = await continuePress(Promise.all([reading, readPie()]));
  await pieScreen.open({ pie });
};
export const quiet = async (reading) => setPie(await reading);`,
  });
  expect(found).toEqual([2, 6, 9].map((line) => `src/features/pies/page/a.ts:${line}`));
});
