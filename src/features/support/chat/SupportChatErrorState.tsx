import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { Or } from '@/core/ui/Or';
import { Retry } from '@/core/ui/Retry';
import { openUrlInBrowser } from '@/core/util/openUrl';
import { ContactUsUrl } from '../supportChat';

/** The chat can't be reached: try again, or write on the help centre's page. */
export const SupportChatErrorState = ({ loading, onRetry }: { loading: boolean; onRetry: () => unknown }) => (
  <CoreView flex={1} alignItems="center" justifyContent="center" gap={20} padding={20}>
    <Retry flex="unset" isLoading={loading} onRetry={onRetry} />
    <Or style={{ width: 160 }} />
    <CoreButton.LinkSmall text={useTranslate()('MoreViewController.contactUs')} onPress={() => openUrlInBrowser(ContactUsUrl)} />
  </CoreView>
);
