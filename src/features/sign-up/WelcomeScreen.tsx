import { useState } from 'react';
import { TextInput } from 'react-native';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreView } from '@/core/ui/CoreView';
import { useColors } from '@/core/ui/theme';
import { logInWithPassword } from '@/store/session';

export function WelcomeScreen() {
  const colors = useColors();
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  return (
    <CoreView flex={1} backgroundColor={colors.mainBackground} padding={20} gap={12} justifyContent="center">
      <TextInput value={email} onChangeText={setEmail} aria-label="E-mail" style={{ borderWidth: 1, padding: 12 }} />
      <TextInput
        value={password}
        onChangeText={setPassword}
        aria-label="Password"
        secureTextEntry
        style={{ borderWidth: 1, padding: 12 }}
      />
      <CoreButton.Primary text="Log in" onPress={() => logInWithPassword({ email, password })} />
    </CoreView>
  );
}
