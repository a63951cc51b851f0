import { Text } from 'react-native';

/** The least app that the toolkit and its router make: what a start is measured against. */
export default function Empty() {
  return <Text>Empty</Text>;
}
