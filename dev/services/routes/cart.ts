import { json, type PublicCall } from '../http';
import { findShopper } from '../marketplace/session';
import { products } from '../products';
import { readNumber, readRecord, readString } from '../reading';
import type { Routes } from '../route';
import { ServiceError } from '../serviceError';
import { find } from '../world';
import { offerOf } from './recommendations';

/** The grocery cart of the marketplace. */
export const cartRoutes: Routes<PublicCall> = {
  'POST addtobrizocart': (call) => {
    const body = readRecord(call.request.body);
    const csin = readString(body.csin, 'csin');
    const quantity = readNumber(body.quantity, 'quantity');
    const shopper = findShopper(call);
    const product = products.find((candidate) => candidate.csin === csin);
    if (!shopper || !product)
      throw new ServiceError('invalidInput', `Unknown product ${csin}, or the customer is signed out`);
    const { offerListingId, uccToken } = offerOf(product);
    if (body.offerListingId !== offerListingId || body.csrfToken !== uccToken) {
      throw new ServiceError('notAllowed', "The offer id or token doesn't match the product");
    }

    const address = shopper.addresses.find(({ addressId }) => addressId === shopper.destination.destinationValue);
    const errorInformation = product.isPickupOnly && address && undeliverable(address.label);
    if (!errorInformation) shopper.cart[csin] = (find(shopper.cart, csin) ?? 0) + quantity;
    const items = Object.entries(shopper.cart).map(([CSIN, amountInCart]) => ({ CSIN, amountInCart }));
    const response = { addSuccessful: !errorInformation, clientResponseModel: { items } };
    return errorInformation ? json({ ...response, errorInformation }, 400) : json(response);
  },
};

const undeliverable = (label: string) => ({
  errorType: 'UNDELIVERABLE',
  errorTitle: 'No delivery to this address',
  errorMessage: `This can’t be delivered to ${label}. Please choose another address.`,
  resolutionText: 'Change address',
  resolutionUrl: '/gp/delivery/addresses?ref=cart',
});
