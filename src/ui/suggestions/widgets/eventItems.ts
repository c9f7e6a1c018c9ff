import { PRODUCT_IMAGES_URL } from '~/state/suggestions/popular/productImages';

/** The items of the Fourth of July barbecue widget. */
export const eventsData = [
  { keyword: 'Burgers', category: 'Meat & Seafood', picture: 'burger' },
  { keyword: 'Hot Dogs', category: 'Meat & Seafood', picture: 'hotDog' },
  { keyword: 'Buns', category: 'Bakery', picture: 'buns' },
  { keyword: 'Potato Salad', category: 'Deli', picture: 'saladBowl' },
  { keyword: 'Cheese Slices', category: 'Dairy', picture: 'cheese' },
  { keyword: 'Corn on the Cob', category: 'Produce', picture: 'corn' },
  { keyword: 'Baked Beans', category: 'Baking & Cooking', picture: 'tin' },
  { keyword: 'Chips', category: 'Snacks (Chips, Crackers, Cookies)', picture: 'crisps' },
  { keyword: 'Ribs', category: 'Meat & Seafood', picture: 'ribs' },
  { keyword: 'Watermelon', category: 'Produce', picture: 'watermelon' },
  { keyword: 'Mac & Cheese', category: 'Pasta & Noodles', picture: 'macaroni' },
  { keyword: 'Sausages', category: 'Meat & Seafood', picture: 'sausages' },
  { keyword: 'BBQ sauce', category: 'Condiments', picture: 'sauce' },
  { keyword: 'Beer', category: 'Beverages', picture: 'beer' },
  { keyword: 'Soda', category: 'Beverages', picture: 'soda' },
  { keyword: 'Ice cream', category: 'Frozen', picture: 'iceCream' },
].map(({ picture, ...item }) => ({ ...item, imageUrl: `${PRODUCT_IMAGES_URL}${picture}._SL396_.jpg` }));
