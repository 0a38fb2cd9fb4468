import { registerRootComponent } from 'expo';
import { useState } from 'react';
import { Button, Text, TextInput, View } from 'react-native';

/** A form to log in with, which greets whoever types: as quick as a page of these libraries can be. */
function PlainForm() {
  const [name, setName] = useState('');
  return (
    <View>
      <Text>Log in</Text>
      <TextInput placeholder="E-mail" onChangeText={setName} />
      <TextInput placeholder="Password" secureTextEntry />
      <Text testID="greeting">Hello {name}</Text>
      <Button title="Log in" onPress={() => {}} />
    </View>
  );
}

registerRootComponent(PlainForm);
