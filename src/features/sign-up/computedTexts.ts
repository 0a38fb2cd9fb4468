/*
 * Lists the values that can fill the gap in each text key, with scene keys taken from routes.
 */
import { routes } from './welcome/scenes';

const scenes = routes.map(({ key }) => key);

export const computedTexts = {
  'ORMA.step.credentials.dealer-disclaimer.{}': ['KORA', 'KORAUK', 'ZELVAU', 'ZELVCY', 'ZELVDE'],
  'welcome.scene-{}.title.v2': scenes,
  'welcome.scene-{}.description.v2': scenes,
  'welcome.scene-{}.fine-print.v2': ['planet', 'long-and-short'],
};
