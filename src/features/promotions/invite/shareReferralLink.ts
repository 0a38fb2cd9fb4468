import { AmplitudeLogger } from '@/core/analytics/amplitude';
import { shareText } from '@/core/ui/components/share';

/** Hands on an invitation: `text` holds the link. */
export async function shareReferralLink(link: string, text: string, loggingProps: Record<string, unknown>): Promise<void> {
  const result = await shareText({ text });
  if (!result.shareSheetOpened || result.action.type === 'cancel') return;
  AmplitudeLogger.logEvent('referral-link-shared', { link, option: result.action.type, ...loggingProps });
}
