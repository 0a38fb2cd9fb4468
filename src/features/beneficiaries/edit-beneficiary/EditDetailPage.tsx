/*
 * Lays out a form for one detail, with a heading, the inputs and an update button at the bottom.
 * It holds no state: the caller owns the values, their validity and the saving.
 */
import type { ReactNode, RefObject } from 'react';
import type { ScrollViewInstance } from 'react-native';
import { useTranslate } from '@/core/l10n/useTranslate';
import { QuestionHeader } from '@/core/ui/components/QuestionHeader';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { CoreView } from '@/core/ui/CoreView';
import type { CoreInputHandle } from '@/core/ui/inputs/CoreInputBase';
import { DefaultScrollViewPadding } from '@/core/ui/scrollInsets';

type Props = {
  title: string;
  /**
   * Shared with the inputs by the caller, so they refer to the scroll view that surrounds them.
   */
  scrollViewRef: RefObject<ScrollViewInstance | null>;
  /** They show what is wrong when somebody wants to save it. */
  fields: readonly RefObject<CoreInputHandle | null>[];
  /**
   * False fades the button but doesn't disable it. A press then validates every field, skipping
   * those not mounted.
   */
  isValid: boolean;
  isLoading: boolean;
  /**
   * Called only while the form is valid, so callers needn't check again.
   */
  onSave: () => void;
  children: ReactNode;
};

/** One detail, typed. */
export function EditDetailPage({ title, scrollViewRef, fields, isValid, isLoading, onSave, children }: Props) {
  return (
    <CoreScrollView
      ref={scrollViewRef}
      bottomActionsProps={{
        primaryButton: {
          text: useTranslate()('UIControls.update'),
          faded: !isValid,
          loading: isLoading,
          onPress: isValid ? onSave : () => fields.forEach(({ current }) => current?.validate()),
          testID: 'update-button',
        },
      }}
    >
      <QuestionHeader headerText={title} />
      <CoreView paddingHorizontal={DefaultScrollViewPadding}>{children}</CoreView>
    </CoreScrollView>
  );
}
