/*
 * Imports the source files that call `registerScreen`, then checks that the screens and layouts
 * their layouts link to exist in the registry.
 */
import { readFileSync, readdirSync } from 'node:fs';
import { resolve } from 'node:path';
import { registry } from '@/core/layout/registry';

test('layouts list only screens and layouts that there are', async () => {
  // Set before the imports, because screens register while their modules are evaluated. The real
  // method still runs.
  const register = jest.spyOn(registry, 'addScreen');
  for (const file of readdirSync('src', { recursive: true, encoding: 'utf8' })) {
    const path = resolve('src', file);
    if (/(?<!test|testing)\.tsx?$/.test(file) && /\bregisterScreen[(<]/.test(readFileSync(path, 'utf8'))) await import(path);
  }
  // Checked only after all imports, since a screen may link to one registered later.
  const missing = register.mock.calls.flatMap(([{ id, layouts = {} }]) =>
    Object.values(layouts).flatMap(({ links }) => [
      ...links.screens.filter((screen) => !registry.getScreen(screen)).map((screen) => `${id} lists the screen "${screen}"`),
      ...links.layouts.filter((layout) => !registry.getLayout(layout)).map((layout) => `${id} lists the layout "${layout}"`),
    ]),
  );
  expect(missing).toEqual([]);
});
