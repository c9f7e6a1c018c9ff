/** Helpers of the list reducer for the metadata of lists and items. */
import type { IFullList, ListItem } from '../model/lists';
import {
  type CategoryOverrideMetadata,
  type CollaboratorMetadata,
  isCategoryOverrideMetadata,
  isCollaboratorInfoListMetadata,
  isProductRecommendationsMetadata,
  isShareableInfoListMetadata,
  type ShareableMetadata,
} from '../model/metadata';
import { mapStable } from './structuralSharing';

/** Sets the customer's own category for a keyword. Ignores upper and lower case. */
export function changeCategory(list: IFullList, override: CategoryOverrideMetadata): IFullList {
  const keyword = override.keyword.toLowerCase();
  const others = (list.listMetadata ?? []).filter(
    (entry) => !isCategoryOverrideMetadata(entry) || entry.keyword.toLowerCase() !== keyword,
  );
  return { ...list, listMetadata: [...others, override] };
}

/** Merges the service's data into the existing link of the same scope. */
export function updateShareable(list: IFullList, container: ShareableMetadata): IFullList {
  if (!list.listMetadata) return { ...list, listMetadata: [container] };
  const first = container.shareableInfoList[0];
  const listMetadata = mapStable(list.listMetadata, (entry) =>
    first && isShareableInfoListMetadata(entry) && entry.shareableInfoList.some(({ scope }) => scope === first.scope)
      ? { ...entry, ...container }
      : entry,
  );
  return listMetadata === list.listMetadata ? list : { ...list, listMetadata };
}

export function removeCollaborator(list: IFullList, container: CollaboratorMetadata): IFullList {
  const removedId = container.upsertAction?.collaboratorCustomerId;
  const listMetadata = mapStable(list.listMetadata ?? [], (entry) => {
    if (!isCollaboratorInfoListMetadata(entry) || !entry.collaboratorInfoList) return entry;
    const remaining = entry.collaboratorInfoList.filter(
      ({ collaboratorCustomerId }) => collaboratorCustomerId !== removedId,
    );
    return remaining.length < entry.collaboratorInfoList.length ? { ...entry, collaboratorInfoList: remaining } : entry;
  });
  return listMetadata === list.listMetadata ? list : { ...list, listMetadata };
}

export function withoutRecommendations(item: ListItem): ListItem {
  const others = item.listItemMetadata?.filter((entry) => !isProductRecommendationsMetadata(entry));
  return others?.length === item.listItemMetadata?.length ? item : { ...item, listItemMetadata: others };
}
