/*
 * Shows avatars in the variants that the kit draws: sizes, names, favourites, presence, photos and
 * shapes. Most examples are fixed; two respond to a press, one by switching an avatar between its
 * plain and its favourite form, the other by naming the person chosen from a strip. Both keep
 * their state in the page, so it is lost when the page goes. Phone numbers, an empty name and a
 * photo without data stand among the ordinary cases to show what is drawn when there is little to
 * go by.
 */
import { useState } from 'react';
import { ScrollView } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { selectedState } from '@/platform/selectedState';
import {
  Avatar,
  avatarSize,
  MorphingAvatarContent,
  ShapedAvatar,
  ShapedAvatarRow,
  T,
  type PhotoSource,
} from '@/ui';
import { Example, KitPage } from '../KitPage';

/**
 * The names serve as React keys, so each may occur once. The first three also make up the
 * favourites, through `slice(0, 3)`: a single name, a full name and one in lower case. Moving them
 * changes that example too.
 */
const names = ['Ann', 'Ann Lee', 'abc', 'Élodie Durand', 'Noah Park', 'Mia', 'Lena Wolf', 'Sam'];

/**
 * `require` lets the bundler pack the picture with the app, and its path counts from this file.
 * The type is written out because `require` itself promises none.
 */
const photo: PhotoSource = require('../portrait.png');

export default function Avatars() {
  // Drives the pressable avatar and its selected state. The second one beside it is a favourite
  // throughout, to compare the finished change with.
  const [favourite, setFavourite] = useState(false);
  // Holds the name rather than the key or the label, so pressing the entry labelled "Mobile" shows
  // its phone number.
  const [pressed, setPressed] = useState('nobody');
  return (
    <KitPage title="Avatars">
      <Example title="Sizes">
        {Object.values(avatarSize).map((size) => (
          <Avatar key={size} name="Ann Lee" size={size} />
        ))}
      </Example>
      <Example title="People">
        {names.map((name) => (
          <Avatar key={name} name={name} />
        ))}
        <Avatar name="+1 415 555 0121" />
        <Avatar name="" />
      </Example>
      <Example title="Favourites">
        {names.slice(0, 3).map((name) => (
          <Avatar key={name} name={name} shape="cookie" />
        ))}
        <Avatar name="" shape="cookie" size={avatarSize.hero} />
      </Example>
      <Example title="Presence">
        <Avatar name="Ann" status="available" />
        <Avatar name="Noah Park" status="busy" />
        <Avatar name="Mia" status="away" />
        <Avatar name="Lena Wolf" status="onCall" />
        <Avatar name="Sam" status="busy" size={avatarSize.toolbar} />
      </Example>
      <Example title="Photos, and one that is missing">
        <Avatar name="Ann Lee" photo={photo} size={avatarSize.strip} />
        <Avatar name="Ann Lee" photo={photo} size={avatarSize.strip} shape="cookie" />
        <Avatar name="Ann Lee" photo={photo} size={avatarSize.strip} status="available" />
        <Avatar name="Ann Lee" photo={{ uri: 'data:image/png,' }} size={avatarSize.strip} />
      </Example>
      <Example title="Shapes">
        {(['circle', 'cookie9', 'cookie12', 'sunny', 'clover'] as const).map((shape) => (
          <ShapedAvatar key={shape} name="Mia" shape={shape} />
        ))}
      </Example>
      <Example title="Press to make a favourite">
        <Pressable
          role="button"
          aria-label="Favourite"
          {...selectedState(favourite)}
          onPress={() => setFavourite(!favourite)}
        >
          <MorphingAvatarContent name="Omar Diaz" diameter={112} favourite={favourite} />
        </Pressable>
        <MorphingAvatarContent name="Omar Diaz" diameter={112} favourite />
      </Example>
      <Example title="Strip">
        <ScrollView horizontal showsHorizontalScrollIndicator={false}>
          <ShapedAvatarRow
            people={[
              { key: '1', name: 'Ann Lee', favourite: true },
              { key: '2', name: 'Dr. Jane Smith' },
              { key: '3', name: 'Noah Park', label: 'Work' },
              { key: '4', name: '+1 415 555 0121', label: 'Mobile' },
            ]}
            onPress={({ name }) => setPressed(name)}
          />
        </ScrollView>
        <T color="labelSecondary">Pressed: {pressed}</T>
      </Example>
    </KitPage>
  );
}
