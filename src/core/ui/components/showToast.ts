import { addLayer } from '@/core/layout/layers';
import { ToastLayerContent } from './ToastLayerContent';

export type ToastOptions = {
  /** Once it has faded in. */
  onShow?: () => void;
  /** Once it has gone. */
  onHide?: () => void;
  /** Where it would cover what is still to be pressed. */
  isAtTop?: boolean;
};

let closeLast: (animated?: boolean) => void = () => {};

/** Says a few words over the screen and goes by itself, or when others take its place. It takes neither touches nor the focus. */
export const showToast = (text: string, options?: ToastOptions): void => void addToast(text, options);

/** The same, for words that may be over sooner: gives what takes them away. */
export function addToast(text: string, { onShow, onHide, isAtTop }: ToastOptions = {}): typeof closeLast {
  closeLast(false);
  closeLast = addLayer({
    transparent: true,
    touchPassthrough: true,
    component: ToastLayerContent,
    props: { text, onShow, isAtTop },
    onRemoved: onHide,
  });
  return closeLast;
}
