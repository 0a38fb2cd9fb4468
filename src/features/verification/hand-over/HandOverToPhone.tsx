import QRCode from 'react-native-qrcode-svg';
import { useTranslate } from '@/core/l10n/useTranslate';
import { PresentationView } from '@/core/ui/components/PresentationView';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { MobileImage } from '@/core/ui/images/identityImages';
import { Or } from '@/core/ui/Or';
import type { useDocumentHandOver } from './useDocumentHandOver';

const SIZE = 160;

type Props = { handOver: ReturnType<typeof useDocumentHandOver>; format: 'a4' | 'card' };

/** The other way to a document: a phone's camera. */
export function HandOverToPhone({ handOver, format }: Props) {
  const t = useTranslate();
  return (
    <CoreView alignItems="center" gap={20} width="100%" maxWidth={350}>
      <Or style={{ alignSelf: 'stretch' }} />
      <CoreText.ContentLight textAlign="center">
        {t(`identity-verification.document-select.qr-flow-hint.${format === 'a4' ? 'image-or-pdf' : 'image'}`)}
      </CoreText.ContentLight>
      {/* Cameras want it dark on white, in every theme. */}
      <CoreView
        padding={10}
        borderWidth={1}
        borderColor="stroke"
        borderRadius={10}
        backgroundColor={handOver.state === 'over' ? undefined : 'white'}
        testID="hand-over-code"
      >
        <CoreView width={SIZE} height={SIZE} alignItems="center" justifyContent="center">
          {handOver.state === 'waiting' && <QRCode value={handOver.address} size={SIZE} backgroundColor="white" />}
          {handOver.state === 'over' && (
            <CoreButton.SecondarySmall text={t('identity-verification.document-select.new-code')} onPress={handOver.startAgain} />
          )}
        </CoreView>
      </CoreView>
    </CoreView>
  );
}

/** Once the phone has opened it: the number that it asks for. */
export function ContinuesOnPhone({ number, onCancel }: { number: string; onCancel: () => void }) {
  const t = useTranslate();
  return (
    <>
      <PresentationView
        ImageComponent={MobileImage}
        title={t('identity-verification.document-select.continue-on-mobile')}
        subtitle={t('identity-verification.document-select.number')}
      />
      <CoreText.Heading lineHeight="compact" monospacedDigits fontSize={34} testID="hand-over-number">
        {number}
      </CoreText.Heading>
      <CoreButton.SecondarySmall text={t('UIControls.cancel')} onPress={onCancel} />
    </>
  );
}
