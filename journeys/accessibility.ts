import { readFileSync } from 'node:fs';
import type { Journey } from './browser';

type Fault = { id: string; impact: string; help: string; nodes: { html: string; target: string[] }[] };

/** Whether those who can't see the screen, or use no mouse, can tell what is on it and press it. */
export async function accessibility({ page, logIn, press, see }: Journey): Promise<void> {
  const faults: string[] = [];
  const check = async (screen: string) => {
    // Colours are judged once nothing fades any more.
    await page.waitForTimeout(1500);
    await page.evaluate(readFileSync('node_modules/axe-core/axe.min.js', 'utf8'));
    const found = await page.evaluate(async () => {
      const { axe } = window as unknown as { axe: { run: (options: object) => Promise<{ violations: Fault[] }> } };
      return (await axe.run({ resultTypes: ['violations'] })).violations;
    });
    for (const { id, impact, help, nodes } of found) {
      if (impact !== 'serious' && impact !== 'critical') continue;
      for (const { html, target } of nodes)
        faults.push(`${screen}: ${id} (${impact}), ${help}\n  ${target.join(' ')}\n  ${html.slice(0, 300)}`);
    }
  };

  await page.getByLabel('E-mail').waitFor();
  await check('log-in form');
  await logIn();
  for (const [name, place, content] of [
    ['home', undefined, 'Cadence Robotics'],
    ['instrument', 'Alder & Finch Foods', 'Buy'],
    ['ticket', 'Buy', 'Review order'],
    ['portfolio', 'tab-button-equity-portfolio', 'Steady growth'],
    ['search', 'tab-button-search', 'search-field'],
    ['social', 'tab-button-social', 'create-post-button'],
    ['more', 'tab-button-more', 'manage-funds'],
    ['manage funds', 'manage-funds', 'Deposit'],
  ] as const) {
    if (place) await press(place);
    await see(content);
    await check(name);
    // Back from the instrument, whose ticket covers the tabs.
    if (name === 'ticket') await page.reload();
  }
  if (faults.length > 0) throw new Error(faults.join('\n'));
}
