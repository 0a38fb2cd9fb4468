import { useEffect } from 'react';
import { useContainerSafeAreaInsets } from '@/core/layout/container';
import { FlyoutActions } from '@/core/layout/flyouts/flyoutPortals';
import type { FlyoutContentProps } from '@/core/layout/flyouts/registerFlyout';
import { useFlyoutPresentationStyle } from '@/core/layout/flyouts/useFlyoutPresentationStyle';
import { useEventCallback } from '@/core/util/hooks';
import { CoreButton } from '../CoreButton';
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';
import { getFooterBottomOffset } from '../getFooterBottomOffset';
import { LegacyPresentationView } from '../legacy/LegacyPresentationView';
import type {
  CustomFlyoutParams,
  InformationFlyoutParams,
  PresentationFlyoutParams,
  UnoptimizedSelectableListFlyoutParams,
  UnoptimizedSelectionFlyoutParams,
} from './generalFlyouts';
import { SelectableList } from './SelectableList';

const useBottomOffset = () => getFooterBottomOffset(useContainerSafeAreaInsets());

export function InformationFlyoutContent({
  message,
  button,
  buttonType,
  isButtonDocked,
  onButtonPress,
  textAlign,
  close,
}: FlyoutContentProps<InformationFlyoutParams>) {
  const bottomOffset = useBottomOffset();
  const action = button
    ? {
        text: button,
        onPress() {
          onButtonPress?.();
          close();
        },
      }
    : undefined;
  const Button = buttonType === 'secondary' ? CoreButton.Secondary : CoreButton.Primary;
  return (
    <CoreView paddingHorizontal={20} paddingBottom={action && isButtonDocked ? 0 : bottomOffset} gap={20}>
      <CoreText.ContentLight textAlign={textAlign} testID="information-flyout-message">
        {message}
      </CoreText.ContentLight>
      {action && !isButtonDocked && <Button {...action} />}
      {action && isButtonDocked && (
        <FlyoutActions {...(buttonType === 'secondary' ? { secondaryButton: action } : { primaryButton: action })} />
      )}
    </CoreView>
  );
}

export const CustomFlyoutContent = ({ content, close }: FlyoutContentProps<CustomFlyoutParams>) => content(close);

export function UnoptimizedSelectableListFlyoutContent({
  selectableListProps,
  onSelect,
  close,
}: FlyoutContentProps<UnoptimizedSelectableListFlyoutParams>) {
  return (
    <SelectableList
      contentContainerStyle={{ paddingBottom: useBottomOffset() }}
      topmostSeparator="hidden"
      bottommostSeparator="hidden"
      onSelect={(id) => {
        onSelect(id);
        close();
      }}
      {...selectableListProps}
    />
  );
}

const LONGEST_SELECTION = 400;

export function UnoptimizedSelectionFlyoutContent({
  items,
  selectedItemId,
  onSelect,
  close,
}: FlyoutContentProps<UnoptimizedSelectionFlyoutParams>) {
  return (
    <SelectableList
      items={items}
      selectedItemId={selectedItemId}
      style={{ maxHeight: LONGEST_SELECTION }}
      contentContainerStyle={{ paddingBottom: useBottomOffset() }}
      topmostSeparator="hidden"
      bottommostSeparator="hidden"
      onSelect={(id) => {
        if (!id) return;
        onSelect(id);
        close();
      }}
    />
  );
}

export function NamedPresentationFlyoutContent({ presentationViewProps, style, onClose }: FlyoutContentProps<PresentationFlyoutParams>) {
  const isSheet = useFlyoutPresentationStyle() === 'flyout';
  const bottomOffset = useBottomOffset();
  const tellClosed = useEventCallback(() => onClose?.());
  useEffect(() => tellClosed, [tellClosed]);
  return <LegacyPresentationView {...presentationViewProps} style={[{ marginTop: isSheet ? 30 : 0, marginBottom: bottomOffset }, style]} />;
}
