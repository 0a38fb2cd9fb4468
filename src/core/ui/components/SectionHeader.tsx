/*
 * A section title on the main background, which hides rows that pass beneath it when it sticks.
 */
import { CoreText } from '../CoreText';
import { CoreView } from '../CoreView';

export const SectionHeader = ({ text }: { text: string }) => (
  <CoreView backgroundColor="mainBackground" paddingHorizontal={20} paddingTop={10}>
    <CoreText.ContentTitle plain marginBottom={10}>
      {text}
    </CoreText.ContentTitle>
  </CoreView>
);
