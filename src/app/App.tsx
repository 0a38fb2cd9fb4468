import { Text } from 'react-native';

export function App() {
  return <Text>{String(__WEB_BUNDLE__)}</Text>;
}
