import { getFeaturesEdgeFlag } from '@/core/flags/featuresEdge';
import { translate } from '@/core/l10n/translate';
import type { ContactUsOption } from '@/core/schemas/support';
import { openActionSheet } from '@/core/ui/components/openActionSheet';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { ContactUsUrl } from '../supportChat';

/** The service names them; a text that this app lacks would be an empty row. */
const getTitle = ({ action, translationKey, translationContext }: ContactUsOption): string =>
  translate(translationKey, translationContext ?? undefined) ||
  translate(action === 'NEW_CHAT' ? 'support-chat.actions.start-new-conversation' : 'MoreViewController.contactUs');

/** All ways to reach the support. */
export function openContactUsActionSheet(startConversation: () => unknown): void {
  const { options } = getFeaturesEdgeFlag('contactUsConfig');
  const known = options.filter(({ action }) => action !== 'UNKNOWN');
  openActionSheet({
    options: {
      options: [...known.map(getTitle), translate('UIControls.cancel')],
      cancelButtonIndex: known.length,
    },
    callback(index) {
      const chosen = known[index];
      if (chosen?.action === 'NEW_CHAT') startConversation();
      else if (chosen) void openUrlInBrowser(chosen.link || ContactUsUrl);
    },
  });
}
