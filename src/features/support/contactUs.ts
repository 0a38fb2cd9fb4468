import { getFeaturesEdgeFlag } from '@/core/flags/featuresEdge';
import { translate } from '@/core/l10n/translate';
import { openActionSheet } from '@/core/ui/components/openActionSheet';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { ContactUsUrl } from './supportChat';

/** All ways to reach the support. */
export function openContactUsActionSheet(startConversation: () => unknown): void {
  const { options } = getFeaturesEdgeFlag('contactUsConfig');
  const known = options.filter(({ action }) => action !== 'UNKNOWN');
  openActionSheet({
    options: {
      options: [
        ...known.map(({ translationKey, translationContext }) => translate(translationKey, translationContext ?? undefined) ?? ''),
        translate('UIControls.cancel') ?? '',
      ],
      cancelButtonIndex: known.length,
    },
    callback(index) {
      const chosen = known[index];
      if (chosen?.action === 'NEW_CHAT') startConversation();
      else if (chosen) void openUrlInBrowser(chosen.link || ContactUsUrl);
    },
  });
}
