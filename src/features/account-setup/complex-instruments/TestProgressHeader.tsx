import { useScreenHeaderHeight } from '@/core/layout/ScreenHeader';
import { useScreenProps } from '@/core/layout/screenProps';
import { CoreView } from '@/core/ui/CoreView';
import { ProgressBar } from '@/core/ui/ProgressBar';
import { useComplexInstrumentsAppropriatenessTestStore } from './testRun';

/** Along the lower edge of the header. It isn't full before the last answer has been sent. */
export function ComplexInstrumentsAppropriatenessTestProgressHeader() {
  const { questionIndex } = useScreenProps<{ questionIndex: number }>();
  const count = useComplexInstrumentsAppropriatenessTestStore(({ questions }) => questions.length);
  return (
    <CoreView position="absolute" left={20} right={20} top={useScreenHeaderHeight() - 2}>
      <ProgressBar thickness="thin" progressColor="positive" progress={(100 * (questionIndex + 1)) / (count + 1)} />
    </CoreView>
  );
}
