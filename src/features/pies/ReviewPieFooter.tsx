import { useTranslate } from '@/core/l10n/useTranslate';
import { ReviewOrderFooterContainer } from '@/core/ui/components/ReviewOrder';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { useLateText } from '@/features/payments/useLateText';

type Props = { /** While it can be pressed. */ description?: string; onPress: () => void; loading: boolean; testID: string };

/** Sends what stands above it. */
export function ReviewPieFooter({ description, onPress, loading, testID }: Props) {
  const translate = useTranslate();
  const text = useLateText(loading) ?? (loading ? undefined : description);
  return (
    <ReviewOrderFooterContainer>
      {text && (
        <CoreText.DescriptionRegular textAlign="center" paddingBottom={10}>
          {text}
        </CoreText.DescriptionRegular>
      )}
      <CoreButton.Primary text={translate('UIControls.confirm')} onPress={onPress} loading={loading} testID={testID} />
    </ReviewOrderFooterContainer>
  );
}
