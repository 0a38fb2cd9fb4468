import DateTimePicker from '@react-native-community/datetimepicker';

type Props = {
  value: Date;
  minimumDate?: Date;
  maximumDate?: Date;
  /** Of the names of its months. */
  locale: string;
  onChange: (date: Date) => void;
};

/** One system's wheels; the other opens a dialog in their place. */
export const DateWheel = ({ onChange, ...props }: Props) => (
  <DateTimePicker {...props} mode="date" display="spinner" onValueChange={(_event, date) => onChange(date)} />
);
