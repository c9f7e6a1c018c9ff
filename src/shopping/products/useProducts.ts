import { useEffect, useState } from 'react';
import { findProducts } from '~/actions/shopping/products/products';
import type { ProductRecommendation } from '~/actions/shopping/recommendationsService';
import type { Shop } from '~/state/shopping/places';
import { useAppDispatch } from '~/uikit/appStore';

type Found = readonly ProductRecommendation[];
const nothing: Found = [];

/**
 * Products for a keyword. Until they can be asked for they are on their way: an item that was just added has no keyword yet.
 * When nobody answers there are none, and a new connection asks again.
 */
export function useProducts(
  keyword: string,
  shop: Shop,
  canAsk: boolean,
): { readonly isLoading: boolean; readonly products: Found } {
  const dispatch = useAppDispatch();
  const [answer, setAnswer] = useState<{ readonly keyword: string; readonly shop: Shop; readonly products?: Found }>();
  const isAnswered = answer?.shop === shop && answer.keyword === keyword;
  const isFound = isAnswered && answer.products !== undefined;
  useEffect(() => {
    if (!keyword || !canAsk || isFound) return;
    let isWanted = true;
    const tell = (products?: Found) => {
      if (isWanted) setAnswer({ keyword, shop, ...(products && { products }) });
    };
    setAnswer(undefined);
    dispatch(findProducts(keyword, shop)).then(tell, () => tell());
    return () => {
      isWanted = false;
    };
  }, [dispatch, keyword, shop, canAsk, isFound]);
  return { isLoading: !isAnswered, products: (isAnswered && answer.products) || nothing };
}
