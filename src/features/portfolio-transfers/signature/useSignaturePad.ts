import { useEffect, useRef, useState } from 'react';
import { useColors } from '@/core/ui/theme';
import { useEventCallback } from '@/core/util/hooks';
import type { WebPageHandle } from '@/platform/webPageProtocol';
import type { SignaturePadCalls, SignaturePadEvent } from './signatureProtocol';

/** The page that draws, and what has been drawn there. */
export function useSignaturePad() {
  const { text1: ink } = useColors();
  const page = useRef<WebPageHandle>(null);
  const call = <Name extends keyof SignaturePadCalls>(name: Name, argument?: SignaturePadCalls[Name]) => page.current?.call(name, argument);
  const [drawing, setDrawing] = useState<unknown>();
  const takePicture = useRef<(picture: string) => void>(undefined);

  useEffect(() => call('setInk', ink), [ink]);

  return {
    page,
    isPadEmpty: drawing === undefined,
    onMessage(event: SignaturePadEvent) {
      if (event.type === 'ready') {
        call('setInk', ink);
        if (drawing !== undefined) call('restore', drawing);
        if (takePicture.current) call('sendDataUrl');
      } else if (event.type === 'endStroke') setDrawing(event.drawing);
      else takePicture.current?.(event.data);
    },
    clear: useEventCallback(() => {
      setDrawing(undefined);
      call('clear');
    }),
    /** Dark on white, whatever the theme. */
    toDataURL: useEventCallback(
      () =>
        new Promise<string>((resolve) => {
          takePicture.current = resolve;
          call('sendDataUrl');
        }),
    ),
  };
}
