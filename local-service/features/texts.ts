import { readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import { getLanguagesEndpoint, getLocalisationEndpoint, getLocalisationVersionEndpoint } from '@/core/l10n/localisationConfiguration';
import { promotionTexts } from '../promotions';
import type { Service } from '../service';

const folder = 'assets/texts/en';
const english = { code: 'en', deprecated: false };
const version = '1.0.0';

/** The texts that the app ships, as the texts of the service, and what it has published since. */
export function answerTexts(service: Service): void {
  service.answerAnyone(getLanguagesEndpoint, () => [english]);
  service.answerAnyone(getLocalisationVersionEndpoint, () => ({ version, latest: true }));
  service.answerAnyone(getLocalisationEndpoint, () => ({
    language: english,
    version,
    texts: Object.assign({ ...promotionTexts }, ...readdirSync(folder).map((file) => JSON.parse(readFileSync(join(folder, file), 'utf8')))),
  }));
}
