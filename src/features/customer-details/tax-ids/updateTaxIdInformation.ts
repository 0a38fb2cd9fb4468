import type { AccountSetupTaxInfo } from '@/core/schemas/tax';
import { useSetPersonalDetails } from '../settingsDetails';
import { checkTaxInfo } from './checkTaxInfo';

/** Saves the identifier of one tax country, or why there is none. Answers whether the service has it; if not, the customer knows why. */
export async function updateTaxIdInformation(
  answer: AccountSetupTaxInfo & { type: string },
  { shouldDisplayTFNSkipWarning }: { shouldDisplayTFNSkipWarning: boolean },
): Promise<boolean> {
  const info = await checkTaxInfo(answer, { warnsOfSkip: shouldDisplayTFNSkipWarning });
  if (!info) return false;
  const result = await useSetPersonalDetails.execute({ body: { taxCountries: [info] } });
  if (!result.ok) result.error.handle();
  return result.ok;
}
