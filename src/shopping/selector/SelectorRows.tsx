import { StyleSheet, View } from 'react-native';
import type { ShoppingTexts } from '~/resources/shopping/texts-en-US';
import { BrandDisplayName } from '~/state/shopping/brands';
import type { SelectorEvent } from '~/state/shopping/selector/selector';
import type { selectorView } from '~/state/shopping/selector/selectorView';
import { Text } from '~/uikit/Text';
import { AddressCard, BrandCard, CardRow, RoleCard, StoreCard } from './cards';
import { CardPlaceholders } from './LoadingPlaceholder';
import { addressLabel, cardLabel, storeLabel, type Voice } from './labels';
import { placeFacts } from './placeFacts';

export type SelectorView = ReturnType<typeof selectorView>;

type Props = {
  view: SelectorView;
  voice: Voice;
  savedPostalCode: string | undefined;
  send: (event: SelectorEvent) => void;
};

/** Brands, ways to shop, places: each choice leads to the row below it. */
export const SelectorRows = (props: Props) => (
  <View style={styles.rows}>
    <Brands {...props} />
    <Roles {...props} />
    <Places {...props} />
  </View>
);

function Brands({ view: { brands }, voice, send }: Props) {
  if (brands.length === 0) return null;
  return (
    <CardRow heading={voice.texts.chooseAStore}>
      {brands.map(({ item: { id, image }, isChosen }, index) => (
        <BrandCard
          key={id}
          image={image}
          isChosen={isChosen}
          accessibilityLabel={cardLabel(voice, [BrandDisplayName[id] ?? ''], { index, count: brands.length, isChosen })}
          onPress={() => send({ type: 'brand', brandId: id })}
        />
      ))}
    </CardRow>
  );
}

function Roles({ view: { roles }, voice, send }: Props) {
  if (roles.length === 0) return null;
  const { texts } = voice;
  return (
    <CardRow heading={texts.chooseAShoppingMethod}>
      {roles.map(({ item: role, isChosen }, index) => {
        const title = texts[`role${role}Title`];
        const description = texts[`role${role}Description`];
        return (
          <RoleCard
            key={role}
            title={title}
            description={description}
            isChosen={isChosen}
            accessibilityLabel={cardLabel(voice, [title, description], { index, count: roles.length, isChosen })}
            onPress={() => send({ type: 'role', role })}
          />
        );
      })}
    </CardRow>
  );
}

function Places({ view, voice, savedPostalCode, send }: Props) {
  const { texts } = voice;
  if (view.isRowLoading) return <CardPlaceholders />;
  if (view.hasNoLocations) return <Text style={styles.nothing}>{noLocations(texts, savedPostalCode)}</Text>;
  if (view.places.length === 0) return null;
  const isDelivery = view.places[0]?.choice.role === 'Delivery';
  const PlaceCard = isDelivery ? AddressCard : StoreCard;
  const label = isDelivery ? addressLabel : storeLabel;
  return (
    <CardRow heading={isDelivery ? texts.chooseYourAddress : texts.storeSelectorLocationSelectionHeaderText}>
      {view.places.map(({ choice, isOffered, isChosen, isBusy }, index) => {
        const facts = placeFacts(choice, isOffered, texts);
        return (
          facts && (
            <PlaceCard
              key={facts.id}
              {...{ facts, texts, isChosen, isBusy }}
              accessibilityLabel={label(voice, facts, { index, count: view.places.length, isChosen })}
              onPress={() => send({ type: 'place', choice })}
            />
          )
        );
      })}
    </CardRow>
  );
}

const noLocations = (texts: ShoppingTexts, postalCode: string | undefined) =>
  postalCode
    ? texts.storeSelectorNoLocationsMessageWithPostalCode.replaceAll('<%=postalCode=%>', postalCode)
    : texts.storeSelectorNoLocationsMessage;

const styles = StyleSheet.create({
  rows: { gap: 12 },
  nothing: { padding: 20, color: '#6c7778', lineHeight: 20, textAlign: 'center' },
});
