import { useState } from 'react';
import { Easing } from 'react-native-reanimated';
import { translate } from '@/core/l10n/translate';
import { type LayerSubject, addLayer } from '@/core/layout/layers';
import { useEventCallback } from '@/core/util/hooks';
import { dismissKeyboard } from '@/platform/keyboard';
import { runPress } from '../pressAction';
import { ActionSheet } from './ActionSheet';

export type ActionSheetOptions = {
  /** The labels; an option is known by its place in this list. */
  options: readonly string[];
  cancelButtonIndex: number;
  destructiveButtonIndex?: number | readonly number[];
  disabledButtonIndices?: readonly number[];
  title?: string;
  message?: string;
};

export type ActionSheetConfig = {
  options: ActionSheetOptions;
  /** The sheet closes with it, as if the customer had cancelled. */
  about?: LayerSubject;
  /** Once, however the sheet goes: the chosen option, or the one that cancels. */
  callback: (index: number) => unknown;
};

export const AnimationConfig = { duration: 220, easing: Easing.bezier(0.2, 0.8, 0.2, 1) };

/** Asks to pick one of a few options. */
export function openActionSheet(config: ActionSheetConfig): void {
  const { options, about, callback } = config;
  let chosen = options.cancelButtonIndex;
  dismissKeyboard();
  addLayer({
    component: ActionSheet,
    about,
    props: { options, choose: (index: number) => void (chosen = index) },
    animationConfig: { animation: { type: 'timing', config: AnimationConfig } },
    getMaskColor: ({ overlay }) => overlay,
    onRemoved: () => runPress(() => callback(chosen)),
  });
}

/** Whether the customer confirmed. */
export const showConfirmationActionSheet = (titleKey: string, confirmKey: string): Promise<boolean> =>
  new Promise((resolve) =>
    openActionSheet({
      options: {
        title: translate(titleKey),
        options: [translate(confirmKey) ?? '', translate('social.label.cancel')],
        destructiveButtonIndex: 0,
        cancelButtonIndex: 1,
      },
      callback: (index) => resolve(index === 0),
    }),
  );

type Confirmation = { title?: string; message?: string; confirmButtonText?: string; onConfirm: () => unknown };

/** Asks before something that can't be undone. Disable what asked while `isPendingConfirmation`. */
export function useAskFormConfirmation() {
  const [isPendingConfirmation, setIsPendingConfirmation] = useState(false);
  const askForConfirmation = useEventCallback(({ title, message, confirmButtonText, onConfirm }: Confirmation) => {
    setIsPendingConfirmation(true);
    openActionSheet({
      options: {
        title,
        message,
        options: [confirmButtonText ?? translate('UIControls.confirm'), translate('UIControls.cancel')],
        destructiveButtonIndex: 0,
        cancelButtonIndex: 1,
      },
      callback(index) {
        setIsPendingConfirmation(false);
        return index === 0 && onConfirm();
      },
    });
  });
  return { askForConfirmation, isPendingConfirmation };
}
