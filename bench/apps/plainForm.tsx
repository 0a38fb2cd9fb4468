import { registerRootComponent } from 'expo';
import { Button, Text, TextInput, View } from 'react-native';

/** A form to log in with, and nothing else: as quick as a page of these libraries can be. */
registerRootComponent(() => (
  <View>
    <Text>Log in</Text>
    <TextInput placeholder="E-mail" />
    <TextInput placeholder="Password" secureTextEntry />
    <Button title="Log in" onPress={() => {}} />
  </View>
));
