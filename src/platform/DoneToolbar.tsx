import { Button, InputAccessoryView, Platform, View } from 'react-native';

type Props = { id: string; text: string; color: string; onPress: () => void };

/** Above the keyboards of one system that have digits only, and no key to leave them. */
export const DoneToolbar = ({ id, text, color, onPress }: Props) =>
  Platform.OS === 'ios' && (
    <InputAccessoryView nativeID={id}>
      <View style={{ alignItems: 'flex-end', paddingHorizontal: 8 }}>
        <Button title={text} color={color} onPress={onPress} />
      </View>
    </InputAccessoryView>
  );
