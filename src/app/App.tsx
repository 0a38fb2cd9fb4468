import { useFonts } from 'expo-font';
import { CoreButton } from '@/core/ui/CoreButton';
import { CoreText } from '@/core/ui/CoreText';
import { CoreView } from '@/core/ui/CoreView';
import { fontSources } from '@/core/ui/fonts';
import { useColors } from '@/core/ui/theme';

export function App() {
  const [areFontsLoaded] = useFonts(fontSources);
  const colors = useColors();
  if (!areFontsLoaded) return null;
  return (
    <CoreView flex={1} padding={20} gap={8} backgroundColor={colors.mainBackground}>
      {Object.entries(CoreText).map(([name, Text]) => (
        <Text key={name}>{name} £12,345.67 +3.1%</Text>
      ))}
      {Object.entries(CoreButton).map(([name, Button]) => (
        <Button key={name} text={name} onPress={() => {}} />
      ))}
    </CoreView>
  );
}
