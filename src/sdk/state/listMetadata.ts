/** What actions change in the metadata of a list. */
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
import { mapSame } from './sameness';

/** A customer's own category for a word; letter case does not tell words apart. */
export function changeCategory(list: IFullList, override: CategoryOverrideMetadata): IFullList {
  const keyword = override.keyword.toLowerCase();
  const others = (list.listMetadata ?? []).filter(
    (entry) => !isCategoryOverrideMetadata(entry) || entry.keyword.toLowerCase() !== keyword,
  );
  return { ...list, listMetadata: [...others, override] };
}

/** The held link of the same scope takes over what the service says of it. */
export function updateShareable(list: IFullList, container: ShareableMetadata): IFullList {
  if (!list.listMetadata) return { ...list, listMetadata: [container] };
  const first = container.shareableInfoList[0];
  const listMetadata = mapSame(list.listMetadata, (entry) =>
    first && isShareableInfoListMetadata(entry) && entry.shareableInfoList.some(({ scope }) => scope === first.scope)
      ? { ...entry, ...container }
      : entry,
  );
  return listMetadata === list.listMetadata ? list : { ...list, listMetadata };
}

export function removeCollaborator(list: IFullList, container: CollaboratorMetadata): IFullList {
  const gone = container.upsertAction?.collaboratorCustomerId;
  const listMetadata = mapSame(list.listMetadata ?? [], (entry) => {
    if (!isCollaboratorInfoListMetadata(entry) || !entry.collaboratorInfoList) return entry;
    const stay = entry.collaboratorInfoList.filter(({ collaboratorCustomerId }) => collaboratorCustomerId !== gone);
    return stay.length < entry.collaboratorInfoList.length ? { ...entry, collaboratorInfoList: stay } : entry;
  });
  return listMetadata === list.listMetadata ? list : { ...list, listMetadata };
}

export function withoutRecommendations(item: ListItem): ListItem {
  const others = item.listItemMetadata?.filter((entry) => !isProductRecommendationsMetadata(entry));
  return others?.length === item.listItemMetadata?.length ? item : { ...item, listItemMetadata: others };
}
