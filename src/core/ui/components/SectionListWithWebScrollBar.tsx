/*
 * Puts a scroll bar beside a section list; the ref travels in the props and reaches the list
 * itself.
 */
import type { Ref } from 'react';
import { SectionList, type SectionListProps } from 'react-native';
import { WebScrollBar } from '../WebScrollBar';

export const SectionListWithWebScrollBar = <Item, Section>(
  props: SectionListProps<Item, Section> & { ref?: Ref<SectionList<Item, Section>> },
) => (
  <>
    <SectionList {...props} />
    <WebScrollBar />
  </>
);
