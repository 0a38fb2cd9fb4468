/**
 * Lists the payment method screens that both manage funds layouts include.
 */
export const PaymentMethodsScreenIds = ['paymentMethods', 'paymentMethodDetails'];
