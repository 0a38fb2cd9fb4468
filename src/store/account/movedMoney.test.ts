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

test('in an account for CFDs money that comes in is noticed, and prices aren’t', () => {
  jest.useFakeTimers();
  const heard = jest.fn();
  onMoneyMoved(heard);
  const hold = (total: number, ppl: number) => {
    setCash({ ppl, result: 0, total, margin: 20 });
    jest.advanceTimersByTime(2 * Time.SECOND);
  };
  hold(500, 0);
  heard.mockClear();
  // Both are rounded by the service.
  hold(510.11, 10.1);
  hold(510.1, 10.11);
  expect(heard).not.toHaveBeenCalled();
  hold(610.1, 10.11);
  expect(heard).toHaveBeenCalledTimes(1);
});
