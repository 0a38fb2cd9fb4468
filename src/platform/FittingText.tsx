import { Text, type TextProps } from 'react-native';

/** One line that gets smaller, rather than being cut, when there is too little room. */
export const FittingText = (props: TextProps) => <Text {...props} numberOfLines={1} adjustsFontSizeToFit />;
