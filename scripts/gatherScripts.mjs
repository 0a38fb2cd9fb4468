#!/usr/bin/env node
// An exported page comes in more than a thousand scripts. What it always loads together becomes one: node scripts/gatherScripts.mjs dist/web
import { createHash } from 'node:crypto';
import { readFileSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

/** By the module that is asked for: what the first screen is made of, and what a log-in needs. */
const groups = {
  first: ['WelcomeScreenContent'],
  customer: ['registrations', 'TabsFrame', 'HomeScreenContent', 'Flyout', 'socketLibrary'],
};
/** Small parts that so many screens share come with what a log-in needs: each would be one more request. */
const isCommon = (script, users) => script.length < 2000 && users >= 10;

const [folder = ''] = process.argv.slice(2);
const address = '/_expo/static/js/web/';
const scripts = new Map(
  readdirSync(join(folder, address))
    .filter((name) => name.endsWith('.js'))
    .map((name) => [address + name, readFileSync(join(folder, address, name), 'utf8')]),
);

// Beside each import() stand the scripts that it needs, its own first.
const lists = /\["\/_expo\/static\/js\/web\/[^\]]*\]/g;
const needs = new Map();
for (const code of scripts.values()) for (const [list] of code.matchAll(lists)) needs.set(JSON.parse(list)[0], JSON.parse(list));
const users = new Map();
for (const name of [...needs.values()].flat()) users.set(name, (users.get(name) ?? 0) + 1);

const groupOf = new Map();
for (const [group, modules] of Object.entries(groups)) {
  for (const module of modules) {
    const own = [...needs.keys()].find((name) => name.startsWith(`${address}${module}-`));
    if (!own) throw new Error(`Nobody loads ${module}`);
    for (const name of needs.get(own)) if (!groupOf.has(name)) groupOf.set(name, group);
  }
}
for (const [name, count] of users) if (!groupOf.has(name) && isCommon(scripts.get(name), count)) groupOf.set(name, 'customer');

const gathered = Object.keys(groups).map((group) => [group, [...scripts].filter(([name]) => groupOf.get(name) === group)]);
// Browsers keep scripts by their names: whatever names others changes its own with what is gathered.
const version = createHash('md5').update(JSON.stringify(gathered)).digest('hex').slice(0, 16);
const getGroupName = (group) => `${address}${group}-${version}.js`;
const getNewName = (name) => {
  if (groupOf.has(name)) return getGroupName(groupOf.get(name));
  return scripts.get(name)?.search(lists) >= 0 ? name.replace(/\.js$/, `-${version}.js`) : name;
};
const renew = (code) => code.replace(lists, (list) => JSON.stringify([...new Set(JSON.parse(list).map(getNewName))]));

for (const [name, code] of scripts) {
  rmSync(join(folder, name));
  if (!groupOf.has(name)) writeFileSync(join(folder, getNewName(name)), renew(code));
}
for (const [group, parts] of gathered) {
  writeFileSync(join(folder, getGroupName(group)), renew(parts.map(([, code]) => code).join('\n')));
}

// The first screen's script loads together with the app, after the app's own, which are asked for first.
const page = join(folder, 'index.html');
const preload = `<link rel="preload" as="script" href="${getGroupName('first')}">`;
const html = readFileSync(page, 'utf8')
  .replace(/\/_expo\/static\/js\/web\/[^"]+/g, getNewName)
  .replace('</body>', `${preload}</body>`);
writeFileSync(page, html);

// With this line a browser compiles them while they load, and not function by function while the customer waits for the first screen.
const hint = '//# allFunctionsCalledOnLoad\n';
for (const [name] of html.matchAll(/\/_expo\/static\/js\/web\/[^"]+/g)) {
  writeFileSync(join(folder, name), hint + readFileSync(join(folder, name), 'utf8'));
}
