import { useContext, useEffect, useState } from 'react';
import { useNativeGesture } from 'react-native-gesture-handler';
import { useTranslate } from '@/core/l10n/useTranslate';
import { useContainerDimensions } from '@/core/layout/container';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import { PanelScrollContext, PanelScrollDetector } from '@/core/layout/flyouts/panelScroll';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { useWindowDimensions } from '@/core/layout/windowMetrics';
import { useShakeableRef, Shakeable } from '@/core/ui/animations/Shakeable';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { Loader } from '@/core/ui/Loader';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useOneAtATime } from '@/core/util/hooks';
import { keepTrying } from '@/core/util/keepTrying';
import { WebPage } from '@/platform/WebPage';
import { buildCustomerFullName, useRetrieveCustomerPersonalDetails } from '@/store/customer/customerRecords';
import { SignaturePadEventSchema } from './signatureProtocol';
import { useSignaturePad } from './useSignaturePad';

let shippedBody: string | undefined;
const loadBody = async () => (shippedBody ??= (await import('~/assets/pages/signature.json')).body);

/** What stands around the pad. */
const FRAME_HEIGHT = 265;
const LEAST_HEIGHT = 85;

/** As wide as there is room, and never higher than wide. */
export function getSignaturePadSize(container: { width: number; height: number }): { width: number; height: number } {
  const width = container.width - 2 * DefaultScrollViewPadding;
  return { width, height: Math.min(width, Math.max(LEAST_HEIGHT, container.height - FRAME_HEIGHT)) };
}

/** Keeps the finger to the pad: the sheet doesn't follow it. */
function useOwnTouches() {
  const { gesture: panel, onBeginDrag, onEndDrag } = useContext(PanelScrollContext);
  const gesture = useNativeGesture({ simultaneousWith: panel, disallowInterruption: true, shouldCancelWhenOutside: false });
  const place = { contentOffset: { y: 1 }, layoutMeasurement: { height: 1 }, contentSize: { height: 3 } };
  return { gesture, touches: { onTouchStart: () => onBeginDrag(place), onTouchEnd: () => onEndDrag(place) } };
}

export function SignatureScreenContent({ description, close }: FlyoutContentProps<{ description?: string }, string>) {
  const translate = useTranslate();
  const { data: details } = useRetrieveCustomerPersonalDetails();
  const container = useContainerDimensions();
  const size = getSignaturePadSize({ width: container.width, height: Math.min(container.height, useWindowDimensions().height) });
  const [body, setBody] = useState(shippedBody);
  useEffect(() => {
    if (!body) void keepTrying('Signature pad', loadBody).then(setBody);
  }, [body]);
  const { page, isPadEmpty, onMessage, clear, toDataURL } = useSignaturePad();
  const { gesture, touches } = useOwnTouches();
  const shakeable = useShakeableRef();
  const confirm = useOneAtATime(async () => (isPadEmpty ? shakeable.current?.shake('entry') : close(await toDataURL())));
  return (
    <CoreView paddingHorizontal={DefaultScrollViewPadding} gap={8}>
      <Shakeable ref={shakeable}>
        <CoreView {...size} borderRadius={20} overflow="hidden" backgroundColor="highlightBrand" testID="signature-pad">
          <CoreView position="absolute" left={30} right={30} bottom={30} gap={8} borderTopWidth={1} borderColor="altIcon">
            <CoreText.Caption plain color="text2" numberOfLines={1} marginTop={8}>
              {buildCustomerFullName(details)}
            </CoreText.Caption>
          </CoreView>
          {!body ? (
            <Loader />
          ) : (
            <PanelScrollDetector gesture={gesture}>
              <CoreView flex={1}>
                <WebPage
                  {...touches}
                  isPrivate
                  ref={page}
                  body={body}
                  messages={SignaturePadEventSchema}
                  onMessage={onMessage}
                  aria-label={translate('portfolio-transfer.document.wet-signature.title')}
                  style={{ flex: 1 }}
                />
              </CoreView>
            </PanelScrollDetector>
          )}
        </CoreView>
      </Shakeable>
      <CoreButton.TextMedium
        alignSelf="center"
        text={translate('portfolio-transfer.document.wet-signature.clear')}
        disabled={isPadEmpty}
        onPress={clear}
        testID="signature-clear"
      />
      <FlyoutActions
        description={description}
        primaryButton={{
          text: translate('portfolio-transfer.document.wet-signature.confirm'),
          faded: isPadEmpty,
          onPress: confirm,
          testID: 'signature-confirm',
        }}
      />
    </CoreView>
  );
}
