import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { shareUrl } from '@/core/ui/components/share';
import { getAccountTradingType } from '@/store/customer/customer';

/** Hands on a pie's public address. */
export async function sharePie(url: string, pieId: string, name: string, creatorUsername = ''): Promise<void> {
  await shareUrl(url);
  AmplitudeLogger.logEvent('public-pie-share-tap', { accountTradingType: getAccountTradingType(), pieId, name, creatorUsername });
}
