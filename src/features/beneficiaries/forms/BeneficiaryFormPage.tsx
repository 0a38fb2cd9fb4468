import type { ReactNode, RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import type { CoreInputHandle } from '@/core/ui/inputs/CoreInputBase';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';
import { useSubmitAccountBeneficiary } from '../beneficiaryEndpoints';

type Props = {
  scrollViewRef: RefObject<ScrollViewInstance | null>;
  /** In their order: a press on the button shows what is missing in them. */
  fields: readonly RefObject<CoreInputHandle | null>[];
  isComplete: boolean;
  isLoading: boolean;
  onSubmit: () => void;
  children: ReactNode;
};

export function BeneficiaryFormPage({ scrollViewRef, fields, isComplete, isLoading, onSubmit, children }: Props) {
  const translate = useTranslate();
  // From a form that was left while it was sent, too: else the same person would be stored twice.
  const isSending = useSubmitAccountBeneficiary.useIsLoading();
  const showWhatIsMissing = () => {
    let isFirst = true;
    for (const { current } of fields) if (current?.validate({ scrollIntoView: isFirst }) === false) isFirst = false;
  };
  return (
    <CoreScrollView
      ref={scrollViewRef}
      contentContainerStyle={{ paddingHorizontal: DefaultScrollViewPadding, gap: 10 }}
      bottomActionsProps={{
        description: translate('beneficiaries.add.next-step'),
        primaryButton: {
          text: translate('beneficiaries.add.submit'),
          faded: !isComplete,
          loading: isLoading || isSending,
          onPress: isComplete ? onSubmit : showWhatIsMissing,
          testID: 'submit-beneficiary',
        },
      }}
    >
      {children}
    </CoreScrollView>
  );
}
