import { registerRootComponent } from 'expo';
import { View } from 'react-native';
import { CoreButton } from '@/core/ui/CoreButton';
import { Icon } from '@/core/ui/Icon';
import { icons } from '@/core/ui/iconDrawings';
import { useColors } from '@/core/ui/theme';
function App() {
  const c = useColors();
  return (
    <View style={{ flexDirection: 'row', flexWrap: 'wrap', backgroundColor: c.mainBackground, padding: 16, gap: 12 }}>
      {Object.keys(icons).map((name) => (
        <Icon key={name} name={name} size={24} containerSize={32} />
      ))}
      <CoreButton.Primary text="Deposit" icon="16-plus" onPress={() => {}} />
      <CoreButton.Icon icon="ic_close" iconSize={32} onPress={() => {}} />
      <CoreButton.SecondaryTiny icon="direction-direction-back-thickness-default" iconSize={14} onPress={() => {}} />
    </View>
  );
}
registerRootComponent(App);
