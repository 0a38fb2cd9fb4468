import { useReduxState } from '@/core/centralStore/centralStore';
import { prepareFlowStepLoader, selectIsLoading } from '@/core/centralStore/loaders';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreButton, type CoreButtonProps } from '@/core/ui/CoreButton';

const selectIsPreparing = selectIsLoading(prepareFlowStepLoader);

/** For a step's main button. Where something is missing it is faded and can still be pressed: the step says what. */
export function useFlowNextButton({
  customText,
  isEnabled = true,
  isLoading = false,
  ...props
}: CoreButtonProps & { customText?: string; isEnabled?: boolean; isLoading?: boolean }): CoreButtonProps {
  const translate = useTranslate();
  const isPreparing = useReduxState(selectIsPreparing);
  return {
    text: customText ?? translate('UIControls.next'),
    testID: 'flow-next-button',
    ...props,
    faded: !isEnabled,
    loading: isLoading || isPreparing,
  };
}

/** @public */
export function FlowNextButton({ disabled = false, ...props }: Parameters<typeof useFlowNextButton>[0]) {
  return <CoreButton.Primary {...useFlowNextButton({ ...props, isEnabled: !disabled })} />;
}
