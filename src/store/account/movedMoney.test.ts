import { Time } from '@/core/util/time';
import { setCash } from './cash';
import { onMoneyMoved, startNoticingMovedMoney } from './movedMoney';

test('orders that are filled one after the other are told of at once, and once more when it is quiet', () => {
  jest.useFakeTimers();
  const heard = jest.fn();
  onMoneyMoved(heard);
  startNoticingMovedMoney();
  const hold = (stockInvestment: number) => {
    setCash({ ppl: 0, result: 0, total: 500, stockInvestment });
    jest.advanceTimersByTime(700);
  };
  [100, 125].forEach(hold);
  expect(heard).toHaveBeenCalledTimes(1);
  [150, 175, 200].forEach(hold);
  jest.advanceTimersByTime(Time.SECOND);
  expect(heard).toHaveBeenCalledTimes(2);
});
