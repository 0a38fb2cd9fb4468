import { readFileSync, readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { getLanguagesEndpoint, getLocalisationEndpoint, getLocalisationVersionEndpoint } from '@/core/l10n/localisationConfiguration';
import germanTexts from '../germanTexts.json';
import { promotionTexts } from '../promotions';
import type { Service } from '../service';

const folder = 'assets/texts/en';
const english = { code: 'en', deprecated: false };
const german = { code: 'de', deprecated: false };

/** Devices keep the texts that they have until there is a newer version. */
function getVersion(): string {
  const files = [...readdirSync(folder).map((file) => join(folder, file)), 'local-service/germanTexts.json', 'local-service/promotions.ts'];
  return `1.0.${Math.floor(Math.max(...files.map((file) => statSync(file).mtimeMs)) / 1000)}`;
}

/** The texts that the app ships, as the texts of the service, and what it has published since. */
export function answerTexts(service: Service): void {
  service.answerAnyone(getLanguagesEndpoint, () => [english, german]);
  service.answerAnyone(getLocalisationVersionEndpoint, () => ({ version: getVersion(), latest: true }));
  const getEnglishTexts = () =>
    Object.assign({ ...promotionTexts }, ...readdirSync(folder).map((file) => JSON.parse(readFileSync(join(folder, file), 'utf8'))));
  service.answerAnyone(getLocalisationEndpoint, ({ path: { code } }) => ({
    ...(code === german.code ? { language: german, texts: germanTexts } : { language: english, texts: getEnglishTexts() }),
    version: getVersion(),
  }));
}
