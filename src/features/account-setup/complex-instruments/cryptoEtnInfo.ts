import {
  useGetCryptoETNComplexInstrumentsStatus,
  useGetCryptoETNConsentStatus,
  useGetRestrictedInvestorConsentStatus,
} from '../cryptoEtnEndpoints';
import type { CryptoETNInfo } from './complexInstrumentsTestMetadata';

type CryptoETNConsentInfo = Pick<CryptoETNInfo, 'cryptoETNConsentAccepted' | 'restrictedInvestorConsentAccepted'>;

/** Which consents the customer has given; nothing when the service can't be asked. */
export async function getCryptoETNConsentInfo(): Promise<CryptoETNConsentInfo | undefined> {
  const [restrictedInvestor, cryptoETN] = await Promise.all([
    useGetRestrictedInvestorConsentStatus.execute({}),
    useGetCryptoETNConsentStatus.execute({}),
  ]);
  if (!restrictedInvestor.ok || !cryptoETN.ok) return undefined;
  return { cryptoETNConsentAccepted: cryptoETN.data.accepted, restrictedInvestorConsentAccepted: restrictedInvestor.data.accepted };
}

export async function retrieveCryptoETNInfo(): Promise<CryptoETNInfo | undefined> {
  const [status, consents] = await Promise.all([
    useGetCryptoETNComplexInstrumentsStatus.execute({}, { staleAfterMs: 0 }),
    getCryptoETNConsentInfo(),
  ]);
  if (!status.ok || !consents) return undefined;
  const { isPassed, cooldownUntil, reflectionUntil } = status.data;
  return { ...consents, testPassed: isPassed, cooldownUntil, reflectionUntil: reflectionUntil ?? undefined };
}
