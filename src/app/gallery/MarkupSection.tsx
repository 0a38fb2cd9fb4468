/*
 * Renders sample strings with inline markup, covering emphasis, list items, numbers, dates,
 * colours and links, through the text component that interprets them. A last sample turns on plain
 * together with the link options, for text whose tags are to stay visible.
 */
import { ScrollView } from 'react-native';
import { CoreText } from '@/core/ui/CoreText';

/**
 * Each string is also its React key, so no two may be equal. The tags are ordinary characters
 * here; written directly in JSX, they would be taken for elements.
 */
const texts = [
  'Your order for <b>12 shares</b> of <ac>Rivermoor</ac> went through.<br/>We’ll tell you when it <b weight=450>settles</b>.',
  '<li1>Choose what to invest in</li1>\n<li2>Set an amount</li2>\n<li3>Confirm</li3>',
  '<li 15-24>A second line of an item, when a text is long, begins at the left edge of the text as all others do</li>',
  'Today <num minPrecision=2 currency="GBP" signed="true" colored="true">12.5</num> (<percent maxPrecision=2 signed="true" colored="true">0.84</percent>), yesterday <num minPrecision=2 currency="GBP" colored="true">-3.1</num>',
  'Paid on <date>1766400000000</date>, was <strike>£9.99</strike> <color name="warning">£4.99</color>',
  'Read our <a href="https://zelvio.example/terms">terms</a> or <a href="mailto:help@zelvio.example">write to us</a>.',
];

export function MarkupSection() {
  return (
    <ScrollView contentContainerStyle={{ padding: 20, gap: 20 }}>
      {texts.map((text) => (
        <CoreText.ContentLight key={text}>{text}</CoreText.ContentLight>
      ))}
      <CoreText.DescriptionLight linkMatchRaw linkStripSchema linkShortening plain>
        {'Other people’s words stay as <b>they</b> are, but for links: see https://www.a-very-long-address.example/with/a/path.'}
      </CoreText.DescriptionLight>
    </ScrollView>
  );
}
