import type { ReactNode } from 'react';
import { useIsDeferredRenderReady } from '@/core/layout/deferredRender';
import { FocusExtensionProvider } from '@/core/layout/screenFocus';
import { CoreView } from '@/core/ui/CoreView';
import { PortalHost } from '@/core/ui/Portal';

type Props = { id: string; isActive: boolean; footerPortalName: string; height?: number; children: ReactNode };

/** One tab of a ticket. It stays while others are on display, with all that was entered. */
export function TicketTab({ id, isActive, footerPortalName, height, children }: Props) {
  const isReady = useIsDeferredRenderReady({ shouldDefer: !isActive });
  return (
    <CoreView
      flexGrow={1}
      flexShrink={1}
      flexBasis={height}
      display={isActive ? 'flex' : 'none'}
      role="tabpanel"
      testID={isActive ? `tab-content-${id}` : 'hidden-view'}
    >
      <FocusExtensionProvider isFocused={isActive}>
        {(isReady || isActive) && children}
        <PortalHost name={footerPortalName} />
      </FocusExtensionProvider>
    </CoreView>
  );
}
