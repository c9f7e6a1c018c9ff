import { FORGET_CUSTOMER, type forgetCustomer } from '~/state/signIn/forgetCustomer';

/** The brand that the customer shops online, and how. */
export type OnlineShoppingSelectionState = {
  readonly brandId?: string;
  readonly role?: 'Delivery' | 'Pickup';
  readonly deliveryAddress?: { readonly id: string };
  readonly pickupStore?: { readonly id: string };
};

const initialState: OnlineShoppingSelectionState = {};

export const onlineShoppingSelectionReducer = (
  state = initialState,
  action: ReturnType<typeof forgetCustomer>,
): OnlineShoppingSelectionState => (action.type === FORGET_CUSTOMER ? initialState : state);
