import { readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { getLanguagesEndpoint, getLocalisationEndpoint, getLocalisationVersionEndpoint } from '@/core/l10n/localisationConfiguration';
import germanTexts from '../germanTexts.json';
import { promotionTexts } from '../promotions';
import type { Service } from '../service';

const folder = 'assets/texts/en';
const english = { code: 'en', deprecated: false };
/** Enough of it to see the app in another language; the rest stays English. */
const german = { code: 'de', deprecated: false };
const version = '1.0.0';

/** The texts that the app ships, as the texts of the service, and what it has published since. */
export function answerTexts(service: Service): void {
  service.answerAnyone(getLanguagesEndpoint, () => [english, german]);
  service.answerAnyone(getLocalisationVersionEndpoint, () => ({ version, latest: true }));
  const getEnglishTexts = () =>
    Object.assign({ ...promotionTexts }, ...readdirSync(folder).map((file) => JSON.parse(readFileSync(join(folder, file), 'utf8'))));
  service.answerAnyone(getLocalisationEndpoint, ({ path: { code } }) =>
    code === german.code ? { language: german, version, texts: germanTexts } : { language: english, version, texts: getEnglishTexts() },
  );
}
