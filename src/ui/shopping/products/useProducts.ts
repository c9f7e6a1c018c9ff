import { useEffect, useState } from 'react';
import { findProducts } from '~/actions/shopping/products/products';
import type { ProductRecommendation } from '~/actions/shopping/recommendationsService';
import type { Shop } from '~/state/shopping/places';
import { useAppDispatch } from '~/ui/kit/appStore';

type ProductList = readonly ProductRecommendation[];
const NO_PRODUCTS: ProductList = [];

/**
 * Fetches products for a keyword. `isLoading` is also `true` before the request is possible: a new item has no keyword
 * until the service has confirmed it. After a failed request there are no products until `canFetch` turns `true` again.
 */
export function useProducts(
  keyword: string,
  shop: Shop,
  canFetch: boolean,
): { readonly isLoading: boolean; readonly products: ProductList } {
  const dispatch = useAppDispatch();
  const [result, setResult] = useState<{
    readonly keyword: string;
    readonly shop: Shop;
    readonly products?: ProductList;
  }>();
  const hasResult = result?.shop === shop && result.keyword === keyword;
  const hasProducts = hasResult && result.products !== undefined;
  useEffect(() => {
    if (!keyword || !canFetch || hasProducts) return;
    let isCurrent = true;
    const saveResult = (products?: ProductList) => {
      if (isCurrent) setResult({ keyword, shop, ...(products && { products }) });
    };
    setResult(undefined);
    dispatch(findProducts(keyword, shop)).then(saveResult, () => saveResult());
    return () => {
      isCurrent = false;
    };
  }, [dispatch, keyword, shop, canFetch, hasProducts]);
  return { isLoading: !hasResult, products: (hasResult && result.products) || NO_PRODUCTS };
}
