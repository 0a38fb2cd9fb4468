import { useRef } from 'react';
import type { ScrollViewInstance } from 'react-native';
import type { ScreenProps } from '@/core/layout/screenProps';
import { CoreScrollView } from '@/core/ui/CoreScrollView';
import { ChangePasswordForm } from './ChangePasswordForm';

export function ChangePasswordContent({ sourceUI, navigation }: ScreenProps<{ sourceUI: string }>) {
  const scrollView = useRef<ScrollViewInstance>(null);
  return (
    <CoreScrollView ref={scrollView} contentContainerStyle={{ padding: 20 }}>
      <ChangePasswordForm
        scrollViewRef={scrollView}
        showForgotPasswordButton={sourceUI === 'vulnerable-password'}
        onPasswordChanged={() => navigation?.goBack()}
      />
    </CoreScrollView>
  );
}
