import type { ReactNode } from 'react';
import { CoreView } from '@/core/ui/CoreView';

export const PublicApiBorderedView = ({ children }: { children: ReactNode }) => (
  <CoreView marginHorizontal={20} borderWidth={1} borderRadius={20} borderColor="stroke" overflow="hidden">
    {children}
  </CoreView>
);
