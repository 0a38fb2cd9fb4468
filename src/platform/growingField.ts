import type { RefObject } from 'react';
import type { TextInputInstance } from 'react-native';

/** For a field that is as high as its text. Phones see to that by themselves. */
export const useGrowingField = (_field: Readonly<RefObject<TextInputInstance | null>>, _text: string): void => {};
