import { addLayer } from '@/core/layout/layers';
import { ToastLayerContent } from './ToastLayerContent';

export type ToastOptions = {
  /** Once it has faded in. */
  onShow?: () => void;
  /** Once it has gone. */
  onHide?: () => void;
};

let closeLast: (animated?: boolean) => void = () => {};

/** Says a few words over the screen and goes by itself, or when others take its place. It takes neither touches nor the focus. */
export function showToast(text: string, { onShow, onHide }: ToastOptions = {}): void {
  closeLast(false);
  closeLast = addLayer({
    transparent: true,
    touchPassthrough: true,
    component: ToastLayerContent,
    props: { text, onShow },
    onRemoved: onHide,
  });
}
