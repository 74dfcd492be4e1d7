// Made by services/content/makeWordLists.ts. One word a line; behind "|" how far its number is from the one before.
const WORDS = `the
be
and
of
in
to
have
it
for
he
that
you
with
on
do
not
they
this
at
but
by
say
we
his
she
from
or
as
what
can
their
would
will
go
get
which
all
who
her
an
make
there
one
time
up
so
my
about
year
when
see
I see
take
into
could
out
if
its
then
come
your
people
two
now
other
know
these
no
like
also
first
how
give
look
only
new
our
want
use
good
some
very
well
day
man
find
because
think
him
may
May
those
thing
should
here
back
down
just
child
between
over
three
woman
work
too
more
last
than
need
put
world
feel
ask
old
call
school
great
high
never
any
where
might
must
many
really
show
why
tell
hand
again
country
number
place
family
after
through
week
help
small
under
off
still
yes
house
always
run
big
next
become
question
play
night
four
move
hear
right
word
write
talk
leave
home
month
let
try
head
eye
water
young
room
long
another
live
most
same
book
something
much
five
often
study
job
problem
while
student
keep
us
mother
car
a little
million
meet
today
stand
turn
name
sit
begin
hour
idea
each
kind
body
early
few
a few
start
second
every
face
together
city
hold
father
during
bad
door
without
however
minute
bring
different
black
read
before
low
way
speak
fact
six
story
game
late
team
girl
believe
money
road
win
white
open
important
party
both
happen
follow
full
learn
watch
morning
parent
walk
art
pay
class
food
history
foot
boy
change
information
teacher
yet
far
wait
friend
although
little
even
air
government
since
paper
behind
nothing
street
town
sometimes
whether
already
table
allow
stay
strong
life
free
though
lose
subject
arm
light
hard
draw
ever
hundred
market
love
music
whose
until
difficult
anything
third
person
easy
own
reason
letter
add
son
mean
stop
several
worker
short
drive
window
language
such
report
understand
wall
service
remember
computer
suggest
wear
picture
carry
seem
buy
enough
hospital
maybe
group
spend
Mr
send
doctor
eat
usually
bed
nature
ten
part
hair
tree
ago
thousand
price
case
system
close
once
season
seven
state
eight
across
decide
wrong
against
company
mind
fine
receive
grow
animal
red
develop
U-turn
floor
brother
baby
near
return
listen
teach
sell
agree
summer
everything
star
hope
area
daughter
patient
include
cut
someone
describe
happy
special
cup
point
dog
station
answer
law
evening
wife
explain
large
almost
above
lead
break
half
issue
nice
land
date
true
glass
outside
box
science
yeah
sea
provide
leg
garden
result
sport
phone
interest
policy
hot
yesterday
television
community
visit
director
oh
race
left
office
better
colour
program
dark
member
end
war
public
side
business
nine
national
cold
sister
pull
effort
shop
rule
green
effect
laugh
increase
please
fish
quite
blue
choose
village
certainly
possible
test
card
me
April
along
heavy
smile
space
June
soon
consider
chair
power
south
thank
form
couple
similar
set
common
research
news
reduce
everyone
away
catch
ball
stage
horse
social
education
shall
fly
sorry
process
future
within
mouth
sun
court
foreign
plant
anyone
film
share
technology
course
beautiful
finger
fire
river
kitchen
page
bird
police
energy
rest
therefore
line
forest
inside
twenty
hit
fail
enter
wind
writer
front
local
political
society
bag
level
afternoon
size
west
husband
spring
major
key
position
success
experience
lot
plan
discuss
tomorrow
July
farm
arrive
recently
east
cost
driver
throw
continue
sing
dinner
environment
culture
serious
drink
wish
boat
collect
winter
character
goal
available
drop
push
wonder
sleep
ship
industry
whole
around
development
himself
field
bear
perhaps
mountain
achieve
October
scientist
American
train
forget
able
offer
appear
warm
September
authority
among
hotel
clothes
flower
general
sky
century
January
past
coffee
Sunday
London
order
finish
support
machine
fast
product
restaurant
relationship
expect
bus
modern
hill
cry
health
library
quiet
real
museum
egg
bank
farmer
probably
moment
ear
sure
involve
evidence
rate
tax
fall
football
afraid
introduce
force
protect
popular
age
cause
actually
November
December
plate
require
plane
improve
especially
ride
rain
message
control
remain
dad
create
neck
jump
dress
view
bridge
data
meal
March
author
count
tea
customer
lunch
produce
weight
north
lesson
weather
dry
college
section
ice
encourage
tall
shoe
Saturday
clean
Chinese
particularly
thin
build
sense
them
reach
action
bottle
death
notice
meeting
stone
February
themselves
pain
thirty
empty
president
die
figure
title
economic
decision
slow
value
accept
bedroom
knee
park
source
fruit
opportunity
cat
trade
song
partner
opinion
unless
desk
nurse
rather
matter
travel
deal
fifty
term
newspaper
paint
corner
period
quality
beside
training
tooth
instead
nose
security
else
cook
type
building
safe
busy
role
pass
centre
shout
interview
population
funny
international
manager
care
human
clear
itself
raise
lake
activity
angry
brown
cool
video
yellow
voice
performance
range
pilot
surprised
sweet
simple
band
occur
magazine
island
factor
worry
milk
dream
apply
wake
mirror
either
dance
wash
event
risk
review
at first
first name
red light
black and white
body language
head teacher
hot dog
fast food
soft drink
primary school
computer game
living room
next door
phone call
film star
fresh air
next to
bus stop
police station
take place
car park
post office
ball game
be going to
sit down
stand up
look at
look for
look after
have to
take care
get on
get off
used to
old man
all right
go wrong
high school
each other
no one
thank you
because of
of course
as soon as
as well
serve
condition
distance
grass
establish
certain
nearly
earth
church
contain
meat
practice
trip
argue
am
economy
programme
structure
former
benefit
account
record
difference
department
classroom
likely
shirt
T-shirt
Britain
necessary
theory
kill
tired
project
kick
fair
method
base
situation
detail
round
region
model
hat
cloud
treatment
wood
leader
fat
upon
analysis
nobody
photo
tradition
chapter
knowledge
prove
identify
university
lift
twelve
chicken
join
forward
exercise
concern
cover
fun
degree
resource
snow
campaign
coat
breakfast
heart
pupil
cross
bread
guess
bowl
glad
act
indicate
danger
compare
fund
forty
soft
sad
boot
ice cream
material
skill
accident
hello
fifteen
Friday
screen
simply
staff
personal
main
pattern
England
medical
exactly
prepare
jacket
promise
branch
vegetable
camera
trust
pick
site
block
somewhere
guest
knife
manage
sort
hurt
Monday
disease
attack
affect
thus
recent
cheese
repeat
single
wet
finally
lie
cake
avoid
maintain
officer
style
dangerous
player
chance
birthday
sentence
prefer
piece
invite
central
private
contract
stock
seek
relate
movement
task
mistake
management
Mrs
moon
board
particular
apple
climb
map
income
investment
straight
clock
pink
expensive
metal
attention
step
specific
gift
bathroom
potato
institution
cap
poor
cheap
warn
feature
discover
responsibility
example
military
approach
bike
reveal
instrument
represent
drug
attempt
application
announce
indeed
leaf
demand
crime
amount
choice
herself
worried
claim
strategy
rise
guide
assume
principle
ticket
network
uncle
surface
argument
nation
plastic
Wednesday
kid
current
oil
per
prevent
thick
financial
image
series
natural
despite
cousin
election
operation
loss
peace
client
employee
dirty
previous
toy
waste
healthy
chocolate
replace
attitude
pressure
top
standard
perform
myself
imagine
ancient
juice
shelf
swim
unit
access
list
firm
sound
table tennis
budget
winner
quickly
clearly
decade
various
function
root
present
careful
novel
minister
note
succeed
individual
wide
exhibition
design
cow
impact
actor
aspect
candidate
response
medicine
sixty
species
sugar
production
mouse
beach
whatever
eventually
respond
property
flat
procedure
secretary
enjoy
significant
complain
growth
mix
ensure
eleven
positive
survey
fill
club
obtain
fight
Europe
charge
save
concept
singer
independent
attend
official
except
towards
dead
Thursday
salt
cut up
pocket money
space station
by accident
take notice of
grow up
some day
one another
rather than
in common
common sense
instead of
journey
organization
committee
appropriate
focus
European
anywhere
determine
competition
knock
UK
council
pig
agreement
tomato
statement
purpose
completely
sharp
aunt
diet
legal
generation
pen
grandmother
status
blood
iron
target
cell
brush
Tuesday
final
professor
credit
beyond
responsible
autumn
pour
rice
sheep
sign
context
pound
depend
proposal
document
agency
influence
extend
challenge
duty
hungry
consumer
profit
ready
policeman
ability
shower
judge
article
powerful
pet
hero
dining room
remove
storm
miss
slightly
lay
weekend
grandfather
capital
union
orange
battle
career
lawyer
conflict
whom
celebrate
circumstance
insurance
square
planet
seed
emerge
everywhere
valley
exchange
relation
salad
associate
sandwich
David
seat
suddenly
skirt
observe
soup
duck
onion
scene
prison
lamp
treat
software
rabbit
freedom
settle
conversation
vehicle
measure
dish
physical
refer
throughout
direction
otherwise
soldier
check
yourself
extent
expression
conference
nor
total
primary
sample
crisis
poem
survive
memory
ignore
mention
relative
guy
glove
administration
excited
tend
toilet
quietly
potential
reflect
ocean
exist
discussion
artist
suffer
basis
eighty
lemon
absolutely
lion
shoot
deliver
ill
eighteen
publish
adopt
hang
tourist
musical instrument
rock
traditional
nineteen
promote
progress
insist
balance
demonstrate
beef
clever
flight
executive
reference
score
contribute
handle
sixteen
admit
hardly
obvious
mum
environmental
truth
item
China
consequence
bar
universe
trouble
normal
radio
fourteen
friendly
luck
creative
colleague
deep
phone number
a number of
one by one
one day
two or three
half past eight
wait a second
the third time
twenty-one
colour the picture
turn red
blue sky
the Yellow River
green tea
green light
black tea
brown bear
brown sugar
dark blue
after dark
family name
family tree
big brother
little brother
big sister
little sister
a baby girl
an only child
full name
shake your head
long hair
cut your hair
face to face
arm in arm
hand in hand
put up your hand
table leg
on foot
wild animal
farm animal
walk the dog
fish tank
ride a horse
fresh fruit
healthy food
a hot drink
a glass of water
a glass of milk
a cup of tea
black coffee
ice water
a cup of coffee
the World Cup
a bottle of water
have lunch
lunch break
have dinner
eat out
eat up
a good cook
a plate of fruit
go to school
after school
have a class
after class
library card
music lesson
learn from
ask a question
answer a question
have no idea
good idea
read a book
picture book
a piece of paper
write a letter
capital letter
Chinese New Year
Chinese food
science lesson
art room
listen to music
history book
foreign language
computer room
wash clothes
change clothes
dress up
go home
at home
live in
open the door
shop window
the Great Wall
go to bed
make the bed
set the table
draw a picture
take a picture
lunch box
watch television
answer the phone
the key to the door
nature park
in the sun
in the sky
by air
Christmas tree
West Lake
climb a mountain
up the hill
by the sea
all over the world
travel around the world
weather report
catch a cold
have a cold
warm up
cool down
heavy rain
in the rain
a strong wind
summer holiday
winter holiday
in January
May Day
Sunday morning
the day after tomorrow
the day before yesterday
good morning
in the morning
good afternoon
in the afternoon
good evening
good night
at night
on time
have a good time
wait a minute
half an hour
every day
all day
next week
last week
last month
this year
New Year
right now
from now on
early in the morning
be late for school
next year
last night
at last
by car
by bus
school bus
by train
train station
by plane
paper plane
by ship
by boat
cross the road
in the street
in the country
in the city
on the farm
go to the park
go to hospital
Chinese restaurant
science museum
good job
find a job
go to work
hard work
at work
see a doctor
factory worker
football team
play ball
play football
football match
run away
long jump
high jump
run a race
win a game
sing a song
paint a picture
write down
write to
tell a story
play with
watch TV
watch out
wake up
wash your face
go to sleep
go on
come in
come from
come back
take a walk
drive a car
nice to meet you
visit a museum
wait for
stay at home
stay up late
open the window
close friend
close to
look like
see you
hear from
hear about
speak to
talk to
talk about
ask for
the right answer
call back
shout at
TV show
show around
do some reading
have a look
take off
give back
give up
put on
put away
get up
find out
want to do
need to do
would like
like this
with love
help with
help yourself
move to
feel well
feel like
Happy New Year
a fine day
say sorry
be angry with
be afraid of
be surprised at
smile at
laugh at
young people
short hair
how long
long ago
how old
a kind of
keep quiet
be good at
be good for
be bad for
be bad at
run fast
slow down
heavy traffic
light blue
turn on the light
be full of
an empty box
clean the room
clean up
take it easy
a difficult question
work hard
turn right
a low price
low voice
be busy with
a busy street
free time
for free
on Sunday
turn on
under the tree
behind the house
beside the river
near here
turn left
on the left
in front of
front door
go inside
go outside
come here
over there
up and down
at the back of
go out
out of
look out
turn off
what about
what time
where to
why not
how many
how much
which one
this morning
after that
me too
let us
not at all
the other day
yes or no
no problem
I
a
a lot of
once a week
an hour
the same
and so on
you and me
one or two
so many
I think so
far from
give it to me
turn into
for example
for a week
how about
think about
one of
by the way
as tall as
be careful
be from
not yet
could you please
may I come in
must not
will you please
would like to
should not
how often
never mind
again and again
very much
very well
too much
just then
since then
get together
together with
file
pollution
successful
ninety
keep off the grass
shake
realise
category
cash
conduct
citizen
element
jeans
generally
professional
original
basic
domestic
trial
complex
confirm
fear
impossible
dancer
edge
destroy
spread
swimming pool
dust
TV
enable
stomach
express
taxi
tiny
commitment
majority
version
congress
strange
be tired of
link
collection
honest
victory
content
neighbour
snake
essential
doubt
store
immediately
sun hat
sweep
seventy
deer
billion
huge
combine
custom
respect
sir
take a photo
organisation
press
shoulder
recognise
Soviet
effective
federal
variety
media
obviously
anyway
separate
marriage
refuse
thirteen
lady
Scotland
elephant
owner
border
have fun
for fun
confident
concert
belong
object
chairman
ski
white snow
heavy snow
coach
route
county
mile
traffic
extremely
familiar
supermarket
option
leadership
adult
expert
internal
put on your coat
have breakfast
desert
complete
debt
a piece of bread
easily
civil
chef
launch
politics
loan
examine
confidence
possibility
speech
gas
agent
glad to meet you
everybody
search
pencil
beat
sale
prize
army
tonight
advantage
bee
technique
commercial
operate
whale
a sad story
king
define
religious
permission
geography
difficulty
affair
none
text
solution
purple
say hello to
communication
declare
directly
butter
bread and butter
debate
go fishing
senior
zero
born
capacity
wolf
fork
skin
Friday afternoon
facility
safety
worth
somebody
rich
trousers
vote
aware
identity
literature
reality
middle
Dr
reform
device
stare
sock
lack
district
borrow
scale
democratic
stuff
cultural
France
association
release
conclude
theme
God
stranger
academic
willing
gain
prime
reply
satellite
leather
spirit
component
Christmas
intend
practical
on Monday
from Monday to Friday
fit
fisherman
festival
yard
direct
pretty
onto
acquire
generate
alone
say cheese
translate
gun
nuclear
arrange
ruler
highly
fee
palace
weapon
track
negative
initial
threat
enemy
reader
victim
considerable
revenue
user
finding
a piece of cake
make a cake
divide
recipe
explore
hall
guitar
reject
strike
employer
pleasure
assess
seventeen
goat
notebook
friendship
investigate
equipment
birthday cake
birthday card
happy birthday
birthday party
fresh
slowly
fiction
science fiction
award
quarter
shape
strength
sofa
asset
monkey
presence
ordinary
ahead
Paul
participant
concentrate
hot pot
lend
afford
objective
failure
address
supply
audience
okay
factory
modest
advice
definition
perspective
touch
consist
protection
gold
George
estimate
experiment
hole
importance
cotton
discipline
trend
full moon
marry
entire
adventure
damage
butterfly
expand
connect
movie
investigation
below
division
industrial
steal
annual
banana
spoon
soil
fully
extra
struggle
pepper
outcome
bored
light pink
rare
gate
minority
escape
path
nevertheless
appreciate
delicious
cinema
intelligence
sweet potato
sunny
acknowledge
uniform
meanwhile
relevant
heat
August
de
male
curriculum
Germany
additional
pursue
speed
incident
carrot
impose
musician
battery
violence
sweep the floor
comment
appeal
regular
apparently
by bike
ride a bike
strict
float
emergency
tiger
scheme
unique
initiative
dictionary
deny
contact
approve
stress
belief
alternative
welfare
reaction
priority
sector
aid
blame
pair
studio
basketball
injure
transfer
predict
relatively
toward
suppose
critical
piano
defend
comfortable
terrible
greet
opera
opera house
mainly
recall
German
besides
chief
mess
feed
holiday
be worried about
quick
hide
stick
topic
proportion
go shopping
intention
insect
southern
recover
fox
wine
America
active
justice
shift
substantial
background
post
James
homework
illustrate
frog
passage
shot
assessment
threaten
limit
implication
folk
commit
grape
brain
pizza
perfect
oven
brief
account for
credit card
exchange rate
in order to
traffic light
look forward to
deal with
community centre
off duty
in public
consumer goods
income tax
theme park
spread out
heart attack
consist of
in detail
in general
prospect
regard
meaning
contemporary
generous
emphasis
troop
invent
goods
average
silk
shorts
spider
temple
signal
bright
useful
cancer
sweater
Richard
disagree
goodbye
expense
participate
landscape
requirement
solve
whereas
passenger
York
construction
opposition
provision
English
broad
pop music
dirty clothes
regional
toy car
toy bear
o'clock
cleaner
gap
hot chocolate
enormous
injury
comparison
tour
goose
attach
marketing
youth
mark
sight
spot
twice
ant
biscuit
payment
carefully
contribution
means
conclusion
commission
assistance
crowd
decline
guilty
apple juice
fruit juice
dolphin
supposed
engine|2
variable
learn to swim
Ireland
match
capable
famous
length
female
tough
ring
play table tennis
wild
severe
airport
tune
abandon
Michael
Spring Festival
coast
wave
propose
largely
fold
possibly
session
arrest
tool
northern
package
earn
independence
copy
discount
peach
existing
imply
candy
lip
due
visitor
fan
Wales
increasingly
league
faith
master
appointment
currently
apartment
estate
fundamental
roll
tape
spell
vision
playground
regulation
bottom
flood
computer mouse
moreover
employment
crucial
connection
birth
photograph
eastern
witness
layer
rescue
gather
sufficient
zoo
permanent
lovely
Charles
republican
employ
appearance
code
involvement
fourth
actual
silent
aim
oppose
location
nod
mechanism
attractive
hobby
occasion
democrat
camp
cherry
telephone
preserve
remind
manner
tip
historical
surgery
instruction
burn
honey
revolution
sheet
pop singer
scarf
religion
relief
daily
speaker
desire
African
merely
expose
habit
boss
anybody
entirely
educational
welcome
hell
hire
contrast
unemployment
interaction
be patient with
be careful with
be serious about
best friend
work with a partner
guest room
be my guest
husband and wife
a couple of
a married couple
trust in
in person
stay healthy
take medicine
Chinese medicine
in pain
have a rest
the rest of
do exercise
lose weight
put on weight
get hurt
share with
a fair game
book fair
mix up
add to
cut down
a little salt
buy something for someone
sell out
sell well
at a low price
a cheap ticket
too expensive
pay for
pay attention to
make money
a regular customer
the same size as
spend money on
travel by train
go on a trip
school trip
train ticket
ticket office
a map of the world
stay at a hotel
on the beach
tour guide
on camera
a foreign country
go straight on
around the corner
in the corner of
a block of ice
in the north of
in the south of
the Far East
in the east of
in the west of
in the distance
keep your distance
far away
so far
across from
get along with
come along
go through
protect the environment
plastic bag
a waste of time
protect from
save energy
full of energy
reduce waste
reduce by half
science and technology
modern technology
screen time
take a message
text message
video game
video call
have a gift for
have a party
by tradition
Chinese culture
a piece of news
watch the news
in the newspaper
fashion magazine
TV program
computer program
a job interview
school report
film director
main character
see a film
a piece of information
a famous author
the first chapter
the title of the book
turn the page
home page
describe as
rock band
folk song
on stage
at this stage
art exhibition
on earth
by land
land on
on fire
catch fire
make a fire
car accident
in danger
out of danger
safe and sound
stay safe
warn of
allow someone to do
take a break
put up a notice
book review
make a mistake
by mistake
improve on
make a sentence
take a test
a dream come true
dream of
score a goal
reach a goal
succeed in
be a great success
fail to do
try on
have a try
make an effort
achieve a goal
encourage someone to do
lose a game
lose heart
think of
believe in
believe it or not
agree with
agree to do
prefer A to B
discuss with
the reason for
for this reason
in my opinion
in fact
certainly not
come true
a true friend
keep the change
become interested in
increase by
increase to
happen to do
happen to
in the past
half past six
in the future
modern life
a great many
quite a few
little by little
some of
any time
not any more
old enough
enough money
cut in half
both of
each of us
one after another
the same as
at the same time
be different from
get better
more than
more and more
once more
most of
at most
less than
be similar to
a special day
be popular with
a popular song
play an important part in
begin with
to begin with
stop to do
at the start of
start the car
keep in touch
bring back
bring up
carry on
carry out
send for
receive a gift
return to
in return
arrive at
arrive in
leave for
ask for leave
enter a competition
climb up
throw away
catch up with
catch the bus
pull down
pull out
drop out of school
a drop of water
hold on
hold a meeting
take the lift
give someone a lift
a big hit
get to know
as we all know
remember to do
forget to do
guess what
have a guess
decide to do
decide on
hope to do
give up hope
make a wish
no wonder
worry about
keep in mind
choose to do
choose from
tell a lie
tell the difference
explain to
repeat after me
keep a promise
break a promise
thank you for
thanks to
invite someone to do
introduce to
complain about
complain to
a stone bridge
all year round
a round table
take root
on the island
before long
after all
during the day
not until
for a while
after a while
ever since
just now
just a minute
for ever
than ever before
a moment ago
see you soon
stand still
once upon a time
at once
as if
what if
however hard
even though
whether or not
except for
without help
someone else
anyone else
everyone else
nobody else
something to eat
something new
anything else
anything but
nothing but
have nothing to do with
somewhere else
have a good journey
Journey to the West
mental
scientific
arrangement
resident
vital
blow
symptom
corporation
row
PM
anywhere else
volume
sequence
moral
compete
creature
knock at the door
knock over
wonderful
champion
withdraw
disappear
external
pool
temperature
occupy
go running
grant
solve a problem
recommend
strawberry
at nine sharp
competitive
global
uncle and aunt
retire
go on a diet
a healthy diet
arise
editor
pen friend
ought
justify
climate
iron a shirt
decorate
organise
drum
Conservative
legislation
brush your hair
shut
attract
circle
proceed
significance
urban
excuse me
alarm clock
approval
States
joke
cope
improvement
boundary
bone
select
Russian
monitor
eliminate
plus
married
hate
gallery
conventional
exam
engage
interpret
dozen
equal
pour into
correct
researcher
lean
a bowl of rice
a bag of rice
schedule
play the piano
mission
opponent
deserve
technical
breath
dismiss
transform
guard
phenomenon
pocket
numerous
punish
representative
consistent
sensitive
surprise
limited
royal
frequently
perceive
brave
mostly
possess
take a shower
drama
democracy
panel
suit
proper
alter
excellent
silence
fuel
pet shop
pet dog
a national hero
overall
a heavy storm
rural
poverty
fairly
enhance
partnership
explanation
Robert
totally
critic
neither
medium
nervous
nervous system
normally
consideration
housing
OK
orange juice
seriously
advertisement
Africa
Japanese
description
corporate
combination
gravity
whisper
unable
celebrate the New Year
anxiety
agenda
sudden
framework
adjust
undertake
criterion
save the planet
fridge
surround
tie
smooth
alive
previously
depression
look everywhere
convince
dimension
crop
entry
necessarily
remarkable
existence
fruit salad
motion
negotiate
rely
selection
gender
efficient
household
charity
egg sandwich
slip
chicken soup
vegetable soup
tomato soup
a bowl of soup
chemical
formal
presentation
desk lamp
bill
exclude
terms
joint
somehow
develop a habit
salary
infection
chain
wing
criticism
assure
mhm
shadow
mobile
mobile phone
noise
a main dish
barrier
immediate
boil
volunteer
notion
a serious illness
wool
subsequent
radical
equally
online
typical
hence
upper
latter
seat belt
platform
exposure
guarantee
statistics
distribution
liberal
narrow
comprehensive
settlement
usual
apple pie
write a poem
vegetable market
flow
closely
a close relative
error
be excited about
favourite
display
ourselves
beauty
reduction
go to the toilet
tendency
Mary
tear
label
temporary
laboratory
tank
fashion
gentleman
lane
rapid
sick
vary
glue
suitable
intense
distinguish
inspire
double
fix
tone
abuse
telescope
wage
evaluate
lemon tea
draft
politician
surely
lion dance
accurate
tissue
confront
soul
characteristic
widely
fall ill
complicated
poll
mass
database
stretch
abroad
regarding
cabinet
expectation
somewhat
fever
elsewhere
beneath
shy
crew
inform
brilliant
engineer
phase
export
cabbage
scope
Edward
chest
headache
classic
vast
ultimate
setting
restrict
graduate
accuse
distribute
encounter
pear
delay
unfortunately
liability
request
transaction
clinic
emotional
significantly
currency
locate
adequate
a birthday gift
observation
reasonable
creation
height
mum and dad
essay
preference
enterprise
in China
a china cup
faculty
communicate
in the universe
consumption
headquarters
be friendly to
frame
muscle
good luck
bring good luck
Thomas
etc
portrait
recognition
creative writing
retain
rocket
grammar
governor
achievement
age group
ahead of
air base
air force
all-out
all-star
all-time
art form
at least
bad debt
balance of payment
balance of power
balance sheet
bank account
bank holiday
base rate
basis point
be sick
best man
big business
big deal
big fish
big money
birth control
birth rate
black hole
black market
blood pressure
blood test
boat people
bottom line
box office
break down
break-in
bring about
build-up
building block
building site
building society
by means of
care for
case study
cash flow
central government
centre stage
chain reaction
check-up
child benefit
city hall
civil service
civil war
clear-cut
close season
close-up
code of conduct
code of practice
coffee shop
coffee table
cold war
colour scheme
commercial bank
community service
company car
cost of living
council tax
county council
court of appeal
cover version
cover-up
cross-country
cup tie
current account
dance floor
daughter-in-law
day care
day off
day trip
day-to-day
dead end
death row
death sentence
department store
dinner party
dinner table
director general
double standard
down payment
drop-off
due to
end result
ever more
extra time
face value
fact of life
fail-safe
fall over
family doctor
family planning
fan club
far east
far off
far out
fast track
father-in-law
feature film
feel sick
financial year
fine art
first aid
first ever
first floor
first lady
first night
first person
first-class
first-rate
follow on
follow-up
food chain
foreign exchange
frame of mind
free enterprise
free will
front line
front page
full-scale
full-size
full-time
garden centre
gas station
general election
general public
general strike
give birth
go bad
go down
go up
good at
good for
ground floor
ground rule
half-time
head of state
health food
heart failure
heavy industry
heavy metal
high court
high ground
high street
high technology
high water
hit list
home office
hot spot
housing association
housing benefit
housing estate
housing project
human being
human nature
human race
identity card
in case
in charge of
in control
in exchange
in front
in memory of
in the end
income support
industrial action
industrial estate
information technology
involved in
know-how
large-scale
late-night
law and order
leading article
leave out
left-hand
legal aid
life insurance
life sentence
line-up
lip service
little finger
living standard
local authority
local time
long-distance
long-range
love affair
love life
love story
machine gun
machine tool
main road
make sure
market research
market share
mass media
meeting place
middle age
middle class
military police
military service
mirror image
money market
money supply
mother-in-law
motion picture
music hall
nation state
national government
national insurance
national park
national service
natural gas
natural history
new town
new wave
news conference
number one
number plate
oil well
old age
old boy
old girl
old guard
old lady
old master
on purpose
on-screen
one-man
one-off
one-time
one-way
open letter
open market
opening night
opinion poll
ought to
out of touch
out of work
overall majority
own goal
part-time
party line
party political
party politics
pay attention
personal best
personal computer
point of view
police force
police officer
political science
poll tax
power base
power plant
power station
press conference
press officer
press release
pressure group
price war
prime minister
prime rate
prime time
private enterprise
private eye
private school
private sector
production line
public company
public opinion
public school
public sector
public service
public works
push-up
put out
quality control
question mark
real estate
real life
real world
red tape
refer to
rely on
right-hand
rock and roll
rock garden
role model
round table
round trip
royal family
rule of law
safe area
sales tax
school board
sea level
season ticket
second best
second thought
security guard
sell-out
service industry
set fire to
short story
show business
single parent
sister-in-law
slow motion
so that
so-so
social democratic
social life
social order
social science
social security
social work
social worker
son-in-law
sound system
special effect
special offer
speed limit
stand-up
standard of living
state of mind
state school
state-of-the-art
stick out
still life
stock exchange
stock market
straight away
subject matter
success story
such as
take action
take advantage of
take part
talk show
task force
tax break
tax relief
tax return
telephone number
test case
test match
test pilot
the rest
third party
time limit
time trial
title track
top-up
track record
trade union
trade-off
training camp
travel agent
trust fund
two-way
under control
unit trust
upper class
upper lip
vote of confidence
vote of no confidence
walk of life
walk-on
water supply
way of life
welfare state
well-being
wild flower
wine bar
work of art
world view
world war
world-class
absence
air pollution
water pollution
introduction
roof
rent
poetry
grade
criminal
appoint
plenty
adapt
regime
sustain
resolution
elect
massive
channel
publication
golden
golden age
grab
turtle
atmosphere
foundation
secure
time zone
zone
weak
supreme
grand
roughly
interpretation
digital
virtually
column
defeat
steady
investor
gesture
expenditure
John
mm
taste
pronounce
dominant
resign
go swimming
dust the furniture
conservation
finance
intellectual
on an empty stomach
permit
brand
awful
vocabulary
take a taxi
taxi driver
theatre
negotiation
concentration
concentration camp
producer
aircraft
advance
in advance
skate
Japan
engineering
promotion
yield
ceremony
vulnerable
to be honest
be honest with
incentive
wheel
championship
free kick
next-door neighbour
exceed
polite
beer
territory
unusual
working capital
working class
working group
working party
unlikely
judgment
native
furthermore
mine
advise
assumption
truly
apparent
secret
secret police
secret service
top secret
desperate
suggestion
grey
aside
aside from
lecture
specifically
a developing country
basically
bond
truck
aggressive
obey
guideline
Ltd
plot
golf
golf ball
golf club
golf course
carbon
bomb
suspect
mutual
reserve
manufacturer
lucky
kingdom
capture
Catholic
house arrest
constant
prominent
tension
shock
shock wave
insight
quote
specialist
partly|2
reinforce
effectively
intervention
genuine
accompany
complaint
agriculture
hard core
innocent
empire
invest
venture
venture capital
percentage
Irish
bother
political prisoner
prisoner
prisoner of war
host
strongly
impression
deputy
earthquake
examination
index
share index
treaty
properly
seize
undergo
highlight
bind
remaining
make fun of
dominate
reporter
wander
be confident about
go to a concert
cast
cast iron
voter
sauce
saving
perception
virus
dramatic
apart
apart from
drawing board
drawing room
Paris
plain
embrace
bed and breakfast
convention
in the desert
rarely
robot
personality
origin
scissors
purchase
solid
detailed
resolve
controversy
enthusiasm
cycle
life cycle
exception
implement
steel
gene
Edinburgh
anxious
inner
inner circle
inner city
deeply
self
self-control
self-help
self-interest
self-respect
self-sufficient
ultimately
inevitable
rush
rush hour
tragedy
perfectly
rapidly
emission
parking
parking lot
minor
pencil case
win a prize
first prize
supporter
curious
push the button
grand jury
jury
cigarette
evident
as busy as a bee
switch
heavily
blue whale
grain
construct
ask for permission
cream
double cream
ice-cream
proud
urge
get lost
parliament
tower
tower block
myth
resistance
command
definitely
athlete
via
variation
Inc
shareholder
acid
acid rain
chip
precise
lock
grateful
emotion
wedding
controversial
overlook
below zero
knife and fork
preparation
subway
admire
passport
illness
tackle
cattle
respondent
a pair of trousers
philosophy
glance
competitor
representation
utility
wound
elderly
assist
bend
print
small print
menu
devote
phrase
accommodation
reputation
ideal
drag
windy
hypothesis
visual
unlike
borrow from
senate
reverse
sand
incorporate
mood
distinction
Spanish
discovery
membership
peak
talent
import
journalist
silver
occasionally
deposit
odd
chase
essentially
apologize
derive
rhythm
spending money
establishment
departure
main stream
stream
breathe
tenant
recovery
depth
protein
substance
kiss
prayer
thereby
heritage
discrimination
hey
supplier
transport
repair
tale
dispute
weather satellite
ethnic
presidential
reliable
captain
integrate
restore
square metre
pension
innovation
similarly
reception
the Spring Festival
music festival
cough
recruit
originally
primarily
harm
stir
opposite
opposite number
disaster
translate into
pack
fairy tale
Darlington
advertising
diversity
ill health
suspend
pure
cite
childhood
the Palace Museum
the Summer Palace
string
persuade
Italian
priest
musical
alcohol
addition
in addition
valuable
naturally
spokesman
Tom
modify
assignment
mixture
Liverpool
coal
coal mine
slide
a recipe for
anger
port
scream
play the guitar
unknown
Jesus
wealth
fault
washing machine
motivation
Jew
corn
retirement
motor
whenever
Jewish
false
false start
resist
electronic
certificate
essence
throat
fifth
republic
rude
violent
buyer
cable
armed
swing
delivery
laundry
recommendation
gently
pose
interval
identical
retail
dragon boat
dragon dance
death penalty
penalty
penalty area
Monkey King
outline
wooden
symbol
Martin
reservation
immigrant
mode
personnel
exclusive
extensive
initially
pot
dinosaur
lend to
lend a hand
physics
mail
mail order
pace
era
electricity
precisely
analyst
routine
coverage
upset
sculpture
formation
output
defendant
Corp
barely
be modest about
hesitate
segment
regularly
dealer
net
safety net
protest
assembly
assembly line
consensus
smell
chamber
bury
coin
visible
rough
extreme
blanket
profession
subtle
cucumber
multiple
holy
load
rainy
solar
sum
illegal
evaluation
lazy
transition
expansion
sudden death
participation
Alan
consultant
consequently
badly
badly off
cotton clothes
flexible
USA
furniture
inflation
observer
shortly
convert
parking space
withdrawal
exploit
wire
wrap
obligation
install
rank
rank and file
an adventure story
summary
Italy
constitute
mystery
constantly
cheek
comedy
disappointed
calculate
satisfied
rail
album
diverse
smoke
darkness
electric
legend
overcome
mad
slight
publicity
awareness
psychological
green pepper
salt and pepper
be bored with
reluctant
designer
correlation
coalition
hamburger
Australia
Iraqi
surprising
yours
yours truly
AIDS
approximately
maintenance
passion
Manchester
random
manufacturing
hardware
extension
test tube
tube
delicious food
spiritual
legitimate
go to the cinema
literary
agricultural
a sunny day
pale
wildlife
recycle
school uniform
in uniform
twin
survival
artificial
artificial intelligence
typically
shell
gradually
junior
dig
detect
stupid
crazy
historian
owe
adviser
charge the battery
journal
principal
heaven
inquiry
restriction
belt
proposed
Stephen
mountain bike
prince
deficit
angle
right angle
sponsor
efficiency
be strict with
float on water
clinical
a detective novel
facilitate
emphasise
realistic
entrance
fortune
resume
loyalty
medal
gold medal
pause
DNA
trail
mere
logical
questionnaire
continent
fellow
advanced
stake
burden
submit
constitutional
paragraph
mineral
mineral water
for instance
instance
play basketball
distant
PC
dear
frequency
extraordinary
disorder
secondary
secondary school
relax
hunt
sink
pipe
Leeds
maker
habitat
bloody
ministry
credit rating
rating
arrival
IBM
internet
pray
ratio
abstract
productivity
greet with a smile
strategic
unite
gene therapy
group therapy
therapy
commander
snap
civil servant
servant
valid
integrity
refugee
exciting
make a mess
in a mess
isolate
India
satisfaction
remote
remote control
bell
split
split second
entertainment
shopping centre
shopping list
accent
ally
cloudy
desert island
high-profile
profile
lonely
dependent
personally
ad
tourist attraction
airline
violin
Christ
ceiling
briefly
reunion
smart
differ
bishop
poet
earnings
stable
absolute
thirsty
rubbish
tight
lover
do homework
register
bonus
weigh
attorney
attorney general
stimulate
mount
Jones
tail
conceive
assistant
shop assistant
react
nonetheless
praise
further education
book a flight
a direct flight
school gate
bank transfer
security check
check in
check in at a hotel
front desk
open an account
cash machine
student loan
on loan
interest rate
pay in cash
take an order
health insurance
emergency room
exchange student
in exchange for
for sale
on sale
small talk
make small talk
have a nice weekend
catch up
with pleasure
my pleasure
folk music
take an interest in
on credit
reading passage
band score
have an argument with
application form
apply for
apply to
fill in
fill in a form
settle down
settle in
fit in
fit in with
feel comfortable with
the head office
a former colleague
a sales manager
a general manager
a private secretary
a department store
attend a meeting
on file
a file name
work experience
learn from experience
apply for a position
in a difficult position
a full-time employee
step forward
in reply to
subject line
an active participant
put forward a proposal
accept a proposal
sign a contract
break a contract
a potential client
a great deal of
over budget
make an investment
foreign investment
in stock
the stock market
campaign for
meet a target
carry out a task
make progress
in progress
deliver a speech
deliver on a promise
be responsible for
take a risk
at risk
under the leadership of
a basic concept
the concept of freedom
by definition
a clear definition
from a different perspective
data analysis
in the final analysis
with reference to
a reference book
carry out a survey
a blood sample
a free sample
collect data
acquire knowledge
acquire a skill
adopt a policy
adopt a child
assess the risk
assess the damage
declare war on
nothing to declare
demonstrate how to use a machine
emerge from
enable someone to succeed
ensure safety
establish contact with
establish a rule
generate interest
identify with
identify the cause
illustrate a point
impose a tax on
insist on
investigate a crime
a product launch
maintain order
obtain information
promote a new product
have access to
gain access to
have no alternative but to
alternative energy
in every aspect
an authority on
capacity for learning
fall into a category
face a challenge
challenge someone to a race
make a commitment
a key component
be concerned about
come into conflict with
a conflict of interest
as a consequence
in the context of
in crisis
an energy crisis
in demand
meet the demand
school discipline
an academic discipline
to some extent
to a large extent
a key factor
function as
from generation to generation
an identity card
cultural identity
by implication
without incident
take the initiative
a financial institution
emotional intelligence
with the intention of
a key issue
the final outcome
foreign policy
in principle
a matter of principle
give priority to
a top priority
follow the procedure
in the process of
in proportion to
out of proportion
tax revenue
annual revenue
a source of income
social status
be appropriate for
in brief
a brief visit
a considerable number of
domestic market
domestic violence
be essential to
the initial stage
an objective test
achieve an objective
the previous day
previous to
a primary concern
be relevant to
relevant experience
a substantial amount of
major in
a major problem
the national curriculum
under stress
stress the importance of
have confidence in
in confidence
focus on
out of focus
social welfare
animal welfare
in the minority
a software engineer
a social network
a computer network
be independent of
modern society
senior citizen
freedom of speech
on duty
take responsibility for
customer service
at your service
local government
the public
break the law
by law
commit a crime
call the police
judge by
in court
a piece of evidence
in prison
go to prison
market economy
economy class
foreign trade
the film industry
make a profit
the cost of living
river bank
in debt
pay off a debt
annual income
can afford to do
do an experiment
in theory
do research on
as a result
result in
teaching method
prove to be
heart disease
medical treatment
recover from
medical care
go to university
go to college
main course
to some degree
academic year
general knowledge
in the field of
in competition with
training course
win a victory
in style
give a performance
perform a task
a mountain region
on the border
a large population
on the surface
survive on
have a conversation with
eye contact
avoid eye contact
respond to
argue with
bus route
expand the market
replace A with B
follow the trend
night shift
compare A with B
conclude with
concentrate on
no doubt
in doubt
realise a dream
have an influence on
the cause of
have an effect on
side effect
benefit from
contribute to
have an impact on
a positive attitude
a negative answer
out of the ordinary
be unique to
hardly ever
not nearly
not particularly
not exactly
would rather
attitude towards
show respect for
in this respect
accept an offer
reject a plan
in support of
approve of
be to blame
be willing to do
make an attempt to do
manage to do
struggle with
struggle for
escape from
defend against
under attack
search for
in search of
arrange to do
prepare for
make a plan
plan to do
attend school
lead to
take the lead
divide into
conduct a survey
at war
World War II
in peace
make peace with
sentence structure
consist in
fill out a form
in the form of
on the whole
as a whole
a wide range of
range from A to B
of high quality
be available to
if necessary
as soon as possible
if possible
be familiar with
be familiar to
connect to
relate to
relationship between
depend on
associate A with B
separate A from B
belong to
combine A with B
be involved in
website
universal
chess
proof
privacy
button
helpful
contemporary art
hard currency
signature
be generous to
put emphasis on
forever
obstacle
successfully
tropical
blind
alliance
storage
the Silk Road
Scottish
the Temple of Heaven
traffic signal
mortgage
Mid-Autumn Festival
mayor
endorse
profound
scholarship
demonstration
edition
limited edition
newly
qualification
disagree with
say goodbye
say goodbye to
merit
at the expense of
confuse
inspector
historic
pride
nearby
landlord
persist
participate in
recording
as far as I am concerned
workshop
scholar
orientation
joy
chart
tongue
recession
keep a diary
campus
behaviour
acceptable
Spain
Andrew
blood vessel
vessel
imagination
bench
Brian
qualify
destination
English name
study English
in English
speak English
pop
pole position
chemistry
Jan
six o'clock
twelve o'clock
seven o'clock
at eight o'clock
bridge the gap
a generation gap
comfort
province
inherit
canvas
strengthen|2
reflection
read aloud
satisfy
publisher
the finance department
loose
loose end
pill
raw
destruction
in comparison with
make a comparison
pitch
pretend
admission
turnover
luggage
Latin
possession
attach importance to
the marketing department
a marketing strategy
amazing
constitution
litter
firmly
sake
wipe
Yorkshire
quantity
fabric
distinct
operating
operating system
assault
fulfil
disability
strip
merger
urgent
with the assistance of|2
financial assistance
audit
flag
Steve
UN
craft
on the decline
be guilty of
feel guilty about
resort
administrative
forth
widespread
measurement
pregnant
occupation
an independent variable
variable weather
snowy
trace
be capable of
operator
tour operator
literally
curve
greatly
funeral
formula
towel
reveal a secret
bookshop|2
brand name
brand-new
conviction
impressive
composition
rid
maximum
remark
Asian
limitation
accordingly
bet
fence
tennis
motivate
diminish
severe weather
airport bus
Jim
out of tune
abandon a plan
explicit
metre
printer
gear
Russia
potentially
on the coast
psychology
economics
missile
seminar
fold up
bean
trigger
accessible
kite
clothing
classical
under arrest
infant
indication
BBC
crown
parish
confusion
absorb
culture shock
behave
lease
gain independence
curtain
ambitious
evolution
at a discount
mad cow disease
crash
prescription
nowhere
continuing
soap
soap opera
shrug
chore
dilemma
Glasgow
biological
railway
feedback
make an appointment
mutual fund
ban
isolated
nerve
a fundamental change
Israeli
gang
fate
rub
sophisticated
tunnel
portion
teenager
brick
license
input
asleep
fall asleep
tap
bible
summit
gentle
capital punishment
punishment
van
endure
equality
mill
peer
play a crucial role in
be crucial to
fig
disk
dull
discourse
delighted
architecture
correspondent
a witness to
delegate
accountant
reward
shade
come to the rescue
ownership
hip
bid
be sufficient for
sufficient evidence
tournament
giant
consciousness
a permanent resident
implementation|2
episode
fancy
involvement in
tremendous
pile
lobby
ancestor
evolve
keep silent
thief
architect
premise
flesh
horror
dirty trick
hat trick
trick
manipulate
respectively
altogether
equation
commodity
margin
profit margin
squeeze
corridor
Philip
minimum
metaphor
intervene
freeze
stamp
counter
cherry tree
interface
acquisition
anticipate
stability
preserve food
compensation
loud
bath
Wilson
explosion
collapse
suite
leave a tip
blackboard
surprisingly
virtue
heart surgery
ingredient
acceptance
wise
garage
ease
weakness
entitle
prompt
awkward
replacement
lifetime
the Industrial Revolution
lead singer
flee
ancient China
continuous
a ten percent discount
allocate
strain
red scarf
guidance
tidy
optimistic
patch
module
fade
assign
celebration
conscious
self-conscious
expose the truth
lab
fry
get into the habit of
break a bad habit
excitement
boss people around
consult
spin
frequent
announcement
hire a car
for hire
dialogue
carpet
circuit
flame
the unemployment rate
social interaction
weekly
occasional
recipient
racial
criticize
play a vital role
fixed
castle
theoretical
sigh
infrastructure
practise
provided
mature
heating
central heating
bite
ambulance
in sequence
compete with
deadline
black pepper
red pepper
collective
world champion
unity
withdraw money
withdraw from
fare
tolerate
for external use only
external pressure
amendment
Margaret
organ
prejudice
an ice cream cone
compose
advocate
an ideal candidate
cottage
sixth
sixth form
genetic
genetic engineering
organic
identification
voluntary
strawberry jam
embarrassed
elaborate
residential
a competitive price
a competitive edge
adjustment
noodle
retire from
pan
slope
burst
pillow
determination
self-determination
companion
swear
transmit
dare
slave
romantic
Th
prosecution
fantasy
heel
presumably
assert
warehouse
administrator
specify
gaze
outstanding
pleasant
attribute
notable
wound up
experimental
climate change
privilege
consume
exact
deck
emperor
dollar
decorate with
bare
virtual
virtual reality
age of consent
consent
comprise
super
compensate
detective
afterwards
painful
rope
proceed with
proceed to the next step
a pension fund
hurry
of great significance
palm
logic
fighting
bitter
excuse
defense
self-defense
crack
alarm
neglect
automatically
educate
uncertainty
pit
outgoing
Taylor
everyday
enforcement
tell a joke
cope with
biology
structural
rat
silly|2
predator
continued
monitor progress
a computer monitor
beneficial
commonly
eliminate the possibility of
ideology
transformation
plaintiff
stroke
invasion
terror
clarify
art gallery
shine
prey
go skiing
conventional medicine
civilization
an advertising campaign
laughter
take an exam
pass an exam
fail an exam
physically
interpret a dream
interpret for a visitor
govern
integration
capability
terminal
on schedule
ahead of schedule
prohibit
Elizabeth
merchant
merchant bank
politically
practitioner
thesis
a smiling face
steam
shore
readily
deserve to win
deserve attention
outer
outer space
dose
fossil fuel
inspection
Cambridge
clerk
divorce
format
moonlight
toss
interior
interior design
alongside
empirical
elite
dismiss an idea
transform into
interrupt
highway
institutional
a social phenomenon
a natural phenomenon
ghost
too numerous to mention
punish someone for
Belfast
receipt
anniversary
particle
clue
expertise
contradiction
swallow
Luke
prevail
be consistent with
AI
scandal
be sensitive to
resemble
mango
inherent
cloth
chat
render
shelter
stadium
cure
founder
founder member
disabled
as brave as a lion
attraction
subsequently
holder
hers
hunger
labour
labour force
labour market
possess the ability to
sail
determined
wherever
painter
aircraft carrier
carrier
communist
Adam
TV drama
horizon
trap
sharply
countryside
bunch
cease
bargain
superior
lightly
crayon
rigid
sin
peasant
contest
clause
unexpected
Canadian
viewer
echo
receiver
initiate
Sarah
electrical
jet
suspicion
courage
judicial
fighter
freedom fighter
pond
domain
dining
dining table
persistent
allegation
polar bear
motive
grave
eliminate poverty
live in poverty
enhance the quality of
forgive
beg
explode
crystal
crystal clear
in partnership with
generate electricity
vacation
investigator
needle
Rome
effectiveness
compound
embassy
volleyball
wheat
photographer
be nervous about
lung
inevitably
leap
wealthy
regardless
mate
running mate
boom
await
accumulate
softly
harvest
basket
impress
cancel
a rough estimate
grip
gas mask
mask
put up an advertisement|2
substitute
publicly
complexity
physician
Birmingham
activist
tactic
in a whisper
midnight
blade
norm
undermine
anxiety about
Thatcher
on the agenda
set the agenda
nail
wisdom
colony
economist
all of a sudden
accommodate
revolutionary
within the framework of
a legal framework
adjust to
drift
enforce
undertake to finish on time
undertake research
pregnancy
mud
concrete
diary
frustration
Islamic
a smooth flight
considerably
tent
install software
a sharp pencil
traditionally
suffer from depression
exhibit
convince someone of
a new dimension
supervise
sue
jail
monthly
furious
be remarkable for
hi
tobacco
negotiate with
automatic
squad|2
deliberately
helicopter
an efficient way
energy-efficient
raise money for charity
invitation
Dutch
equity
bullet
fraud
accomplish
institute
carbon dioxide
rebel
chemical reaction
developer
ha
spring onion
angel
mechanical
Washington
give a presentation
attain
nineteenth
regulate
dynasty
grin
pay the bill
tide
kit
sympathy
exclude the possibility
equivalent
porcelain
gloucester
an annual salary
an ear infection
immigration
handful
intensity
rival
assure someone of
plead
necessity
legislative
condemn
shooting
Olympic
renew
differently
textbook
quit
reasonably
a mobile library
analyse
toe
cautious
intelligent
charter
upstairs
diagnosis
oral
a language barrier
surgeon
artistic
fiber
magic
lantern
miracle
coincide
volunteer to do
biography
execute
commissioner
pub
doctrine
a ball of wool
subsequent to
lawn
administer
temptation
radical reform
tribe
script
go online
online class
separation
defensive
sanction
nightmare
yell
businessman
banking
nut
ambition
harsh
hint
cooperation
Johnson
French
Scott|2
Israel
shortage
under guarantee
guarantee success
baseball
bureau
turkey
Iraq
residence
sept
barrel
greenhouse
twist
official statistics
shame
odds
odds-on
compromise
convey
entrepreneur
presume
a comprehensive review
container
simultaneously
constraint
till
objection
guilt
fluid
lap
occurrence
indicator
pie
zebra
liberty
thoroughly
powder
psychologist
lifestyle
spectrum
statute
fly a kite
maths
assemble
cluster
characterize
flash
depict
inventory
diplomatic
eager
favourite subject
gross
fitness
informal
sheer
evil
fried chicken
fried rice
fried egg
have a tendency to worry
drain
ballet
monster
a temporary solution
radiation
language laboratory
portfolio
underlying
envelope
panda
bus lane
rapid development
decent
oxygen
decrease
delicate
paper cutting
the art of paper cutting
girlfriend
timing
socialist
be suitable for
peaceful
dramatically
intense pressure
intense competition
prior
doorway
distinguish between right and wrong
mild
undergraduate
taxpayer
slice
limb
look through a telescope
evaluate the effect of
rational
monetary
silver medal
timber
postman
a rough draft
draft a contract
elbow
conversion
mixed up
ferry
Christianity
collector
ugly
jean
expected
accurate information
to be accurate
hopefully
ashamed
colonial
vendor
chronic
split the bill
ridiculous
confront a problem
drinking water
Patrick
stimulus
a complicated situation
fool
Joseph
beam
cop
search a database
astronaut
headline
go abroad
study abroad
log
Asia
overseas
cave
keen
keen on
Moscow
boost
sole
pump
Ruth
calculation
moderate
missing
statistical
traffic jam
splendid
have a fever
disturb
ward
horn
incredible
casual
Palestinian
humorous
suck
disc
purely
prediction
consistently
conception
leak
engagement
dump
poster
speculate
on a tight budget
steep
scared
functional
sword
vivid
equip
elegant
subjective
export goods to Africa
Chinese cabbage
horrible
illustration
beyond the scope of
scope for improvement
uncertain
Canada
fleet
mortality
inequality
have a headache
faint
a classic example
cabin
entity
endless
rider
chaos
veteran
kangaroo
spectacular
completion
mathematics
the ultimate goal
graduate from
repeatedly
cliff
Arthur
dirt
scenario
well known
well-known
balcony
a chance encounter
counterpart
ritual
transmission
without delay
happiness
officially
umbrella
starting point
mentally
medieval
food processor
processor
word processor
waiter
scatter
stem
confine
handsome
attachment
foreign currency
adequate for
adequate sleep
best seller
seller
adoption
associated with
distinctive
attendance
flexibility
youngster
exploration
Bristol
removal
contractor
cos
glory
amongst
actress
filter
molecule
write an essay
have a preference for
in preference to
sacred
isolation
melt
desperately
bulk
percent
faculty member
aisle
communicate with
imperial
required
classmate
energy consumption
correctly
pursuit
survivor
alleged
fragment
descend
launch a rocket
wrist
technological
slam
diamond
consultation
comply
strictly
a pattern of behaviour
devise
nest
canal
about to
above all
abuse of authority
abuse of power
academic degree
academic discipline
academic freedom
academic program
academic title
academic world
accept an order
access method
accident at sea
account book
account name
account number
across the board
act as
act for
act of god
act on
act up
action figure
action movie
action plan
active area
active duty
actual value
add in
add on
add up
additional article
additional budget
address book
adult male
adult tooth
african development bank
after tax
against the wind
age limit
agree on
agree upon
aim at
aim to
air ball
air block
air bottle
air bridge
air gun
air mass
air passage
air plant
air pocket
air show
air tank
air temperature
air ticket
air traffic control
all alone
all along
all around
all at once
all day long
all in all
all night
all night long
all of
all over
all over the place
all ready
all the more
all the time
all the way
all the year round
all together
all year long
allow for
along with
alternative fuel
alternative medicine
American football
among them
amount due
amount to
ancient history
and so
and such
and then
and what not
and yet
Animal Farm
animal power
animal skin
annual budget
annual general meeting
annual interest
annual leave
annual meeting
annual rate of growth
annual report
annual ring
another day
answer back
answer sheet
any more
any old how
appear on the scene
appear to be
area code
argue over
around the world
arrange for
art editor
art object
art school
article of faith
as above
as before
as early as
as early as possible
as ever
as far as possible
as for
as good as
as long as
as many as
as much as
as much as possible
as quickly as possible
as though
as to
as usual
as well as
as yet
ask about
ask after
ask around
ask for help
ask for trouble
ask the way
associate professor
associate with
at all
at any rate
at any time
at best
at every turn
at first sight
at full speed
at hand
at large
at long last
at one go
at one time
at peace
at present
at that time
at the end of
at the moment
at the time of
at the very least
at this moment
at this point
at top speed
at will
attend class
attend court
attend to
attend upon
average income
average person
average value
avoid damage
away from
baby tooth
back cover
back door
back down
back end
back of beyond
back out
back panel
back pay
back seat
back side
back to back
back to front
back up
background count
background knowledge
background music
background process
bad breath
bad egg
bad guy
bad language
bad news
bad person
bad weather
balance arm
balance due
balance scale
ball boy
ball of fire
band together
bank card
Bank of England
bank run
bank statement
reserved
base camp
base hit
base line
base number
base pair
base pay
base point
base station
basic law
basic rate
battle against
battle cry
battle group
battle line
Battle of Britain
be limited to
be sure to
bear fruit
bear in mind
bear market
bear responsibility for
bear with
beat back
beat down
beat it
beat time
beat up
beauty sleep
become aware of
become due
bed sheet
before this
beside the point
Better late than never
beyond belief
beyond compare
beyond description
beyond expectation
beyond hope
beyond measure
beyond recognition
big gun
big picture
big shot
big stick
big talk
bird call
bird strike
birth mother
bit by bit
black and white picture
black bear
black box
black death
black eye
black forest
black lead
black out
Black Sea|2
block up
blood bank
blood cell
blood flow
blood group
blood loss
blood relation
blood sugar
blood type
blow hole
blow hot and cold
blow off
blow out
blow up
blue blood
blue shift
board game
board member
board out
boat race
body and soul
body double|2
body hair
body length
body of water
body part
body shop
body size
body type
body weight
bone black
bone meal
book bag
Book of Job
border district
border line
border on
border region
bottle shop
boy band
brain cell
brain damage
brain dead
brain death
brain disease
brain sugar
brain trust
brain wave
branch line
branch off
branch office
branch point
break an agreement
break away
break away from
break even
break faith
break fresh ground
break ground
break in
break into
break new ground
break off
break open
break out
break out of prison
break the ice
break through
break up
flooding
break with
breath of fresh air
bridge loan
bridge over
bright blue
bright spot
bring along
bring down
bring forward
bring in
bring into
bring into being
bring into play
bring the house down
bring to
bring to an end
bring to life
bring to mind
bring together
Brown University
build up
building complex
building under construction
burn down
bus bar
bus station
business activity
business address
business administration
business application
business card
business class
business community
business deal
business district
business executive
business line
business management
business news
business opportunity
business school
busy season
busy with
but also
but for
buy back
buy in
buy it
buy on credit
buy out
buy time
buy up
by all means
by and by
by and large
by chance
by contrast
by far
by force
by name
by nature
by no means
by surprise
by the time
by turn
by way of
cabinet minister
call at
call attention to
call for
fried
call in
call into question
call loan
call on
call out
call to account
call together
call upon
camp bed
camp david
camp out
cancer cell
capital city
capital construction
capital market
capital of France
capital of Ireland
capital of Northern Ireland
capital of South Africa
capital stock
car door
car factory
car window
card game
card reader
care about
carry along
carry everything before one
carry forward
carry the can
carry through
case history
case in point
case law
cash basis
cash flow statement
cash in hand
cash out
catch cold
catch on
catch on fire
catch sight of
category theory
cause and effect
cause damage to
cause trouble
cell culture
cell division
cell phone
cell wall
central administration
Central Africa
Central America
central bank
central committee
Central Europe
Central Exchange
central moment
central office
central point
central theme
chain link
chain store
chairman of the board
chance event
chance upon
change into
change over
change shape
change the subject
character code
character set
character size
charge forward
charge to an account
check box
check mark
check out
check through
check up
check up on
chest pain
chest voice
chief editor
chief executive
chief executive officer
chief financial officer
Chief Justice
chief of Staff
chief representative
child support
Chinese character
chinese language
Christmas card
Christmas Island
christmas time
church member
city council
city district
city state
civil administration
civil appeal
civil case
civil code
civil court
civil law
class number
class struggle
clean out
clear away
clear land
clear off
clear the way
clear up
client application
close at hand
close down
close in on
close up
club together
code name
code page
code sign
code word
coffee house
coffee machine
cold front
cold plate
cold shoulder
cold water
cold wave
cold weather
collect call
collect material
college student
come about
come across
come again
come and go
come by
come clean
come close
come down
come first
come in useful
come into being
come into contact with
come into the world
come into view
come of age
come off
come out
come out top
come over
come round
come through
come to
come to an agreement
come to an end
come to life
come to light
come to mind
come to nothing
come to power
come together
come under attack
come up
come up with
come upon
come what may
come with
comment on
commercial activity
commercial enterprise
commercial firm
committee meeting
committee member
common cold|2
common difference
common factor
common ground
common interest
common knowledge
common language
common law
Common Market
common measure
common name
common people
common person
common practice
common program
common salt
common stock
common year
communication line
communication system
community chest
compare to
complete set
complex number
complex plane
complex system
component force
component part
computer industry
computer language
computer memory
computer network
computer science
computer scientist
computer software
computer system
conference call
conference room
conference table
confidence level
confidence limit
conflict of interest
conflict with
Conservative Party
consider and decide
construction cost
construction plan
construction site
construction worker
consumer protection
contact surface
content word
contract bridge
contract law
contract out
contract work
contrast medium
contrast with
control desk
control flow
control panel
control room
cook up
cool off
copy editor
copy out
count as
count down
count on
count out
country code
country music
county court
county line
county seat
county town
course credit
course of action
course of disease
course of study
course of treatment
court of law
cover charge
cover letter
cover over
cover song
cover up
credit crisis
credit hour
credit limit
credit risk
credit side
credit system
credit union
crew cut
crew member
crew neck
critical mass
critical phase
critical point
critical state
critical time
cross bar
cross country
cross flow
cross off
cross out
cross over
cross product
cross the line
crowd in
crowd out
crowd together
cry out
culture medium
current asset
current period
current price
current situation
current state
current trend
current year
cut across
cut away
cut back
cut down on
cut down the price
cut in line
cut into
cut off
cut out
cut short
daily wage
dance hall
dance music
dark brown
dark horse
dark red
data bus
data communication
data entry system
data flow
data link
data network
date from
date of birth
date of issue
daughter cell
day after day
day and night
day by day
day job
day of the month
day of the week
day shift
dead language|2
dead letter
dead loan
dead loss
Dead Sea|2
dead space
dead spot
dead weight
deal in
debt instrument|2
decision tree
Deep Blue
deep red
deep space
deep water
deliver goods
deliver to
demand loan
democratic party
department head
department of justice
depend upon
development bank
device driver
die down|2
die hard
die of old age
die out
die young
dinner service
direct current
direct election
direct flight
direct object
direct product
direct tax
display screen
display window
distribution network
district council
district court
divide and rule
divide up
division sign
do away with
do battle
do business
do good
do something
do without
Doctor of Medicine
dog food
dog leg
dog show
domestic animal
domestic flight
domestic help
domestic trade
door to door
double bed
double contact
double room
double star
double vision
down and out
down to
draw back
draw blood
draw in
draw lots
draw near
draw on
draw out
draw up
dream about
drink hard
drink up
drive away
drive letter
drive off
drive out
drop dead
drop down
drop in
drop into
drop it
drop off
drop out
drop shot
drop the ball
dry eye
dry goods
dry ice
dry land
dry mouth
dry out
dry up
duty free
each and every
each month
each year
Early effect
early or late
earn money
earth god
earth science
earth up
East Africa
east african community
east germany
East Sea
east side
eastern europe
eastern standard time
easy money
eat at
eat into
economic activity
economic crisis
economic growth
economic growth rate
economic reform
economic system
edge city
edge in
editor in chief
education grant
educational background
educational institution
educational television
egg cell
egg roll
egg white
either way
election campaign
emergency call
emergency measure
emergency service
emergency treatment
emotional state
employment agent
employment rate
empty out
empty set
empty talk
end face
END line
end of the world
end point
end product
end system
end user
energy crisis
energy level
engage in
engine oil
engine room
environmental protection
environmental science
equal to
error message
essential oil
essential point
estate tax
European Central Bank
European Community
European court of justice
European free trade association
European Union
even function
even if
even more
even now
even number
even up
evening dress
evening party
evening school
every month
every night
every single
every time
every week
every year
examine and approve
exchange value
executive committee
executive council
executive order
executive power
executive secretary
exercise book
exercise yard
exhibition game
exhibition hall
exist in name only
expert in
expert system
extend to
extent of power
eye disease
eye movement
eye shadow
face about
face up to
factory price
fail to
fair ball
fair competition
fair trade
fair value
fall back
fall behind
fall down
fall due
fall flat
fall for
fall from power
fall guy
fall in
fall in love
fall in love with
fall into
fall off
fall on
fall out
fall out with
fall short of
fall sick
fall through
fall to
fall to the ground
familiar with
family history
family property
family status
famous person
far and near
far and wide
farm hand
fashion show
fast break
Father Christmas
feature article
Federal Emergency Management Agency
federal government
federal state
federal system
federal union
feed in
feel about
feel bad
feel empty
feel out
feel sorry for
female horse
few and far between
field army
field of view
field of vision
field theory
field work
fight against
fight back
fight for
figure of speech
figure out
file away
file manager
file out
file transfer
fill up
film industry
film studio
final account
final period
final phase
final stage
financial ability
financial control
financial crisis
financial group
financial institution
financial management
financial market
financial organization
financial relief
financial report
financial system
fine gold
fine line
finger mark
finish off
finish school
fire burn
fire control
fire department
fire engine
fire escape
fire sale
fire station
First Cause
first class
first half
first light
first love
first page
first party
first place
first quarter
first stage
first step
first thing
first time
fish ball
fish for
fish meal
fish out
fit out
fit together
fit up
fit with
fix on
fix up
flat bone
flight crew|2
flight path
floor area
flow of air
flow out
flow over
flow rate
flower bed
flower garden
flower girl
flower show
fly by
fly out
fly over
fly up
folk art
folk dance
follow after
follow suit
follow the crowd
follow the example of
follow through
follow up
Food and Drug Administration
food court
food market
food product
food waste
foot soldier
for ever and ever
for fear that
for nothing
for now
for reference
for reference only
for some reason
for sure
for the benefit of
for the first time
for the most part
for the purpose of
for the time being
force feed
force field
force out
foreign aid
foreign capital
foreign company
foreign country
foreign debt
foreign enterprise
foreign matter
foreign minister
foreign mission
Foreign Office
foreign secretary
forest fire
forest green
forget about it
forget it
form of address
form of government
form word
forward contract
forward motion
forward pass
frame of reference
frame rate
free agency
free and easy
free fall
free from
free market
free of charge
free on board
free pass
free trade
free trade area
freedom of action
freedom of association
freedom of the press
fresh fish
fresh water
from beginning to end
from door to door
from head to foot
from here on
from house to house
from start to finish
from the beginning
from then on
from time to time
from top to bottom
from within
front cover
front end
front yard
fruit drink
fruit fly
fruit tree
fruit wine
fuel cell
fuel gas
fuel oil
full amount
full employment
full house
full of
full of life
full price
full stop
full text
full up
full view
function library
function word
gain ground
game machine
game of chance
game theory
gas supply
gather together
gather up
general education
general investigation
general manager
general medicine
general meeting
general office
general plan
general policy
general rule
general secretary
general store
general trade
general trend
German mark
get ahead
get along
get around
get away
get away from
get away with it
get back
get hold of
get in touch with
get into
get into trouble
get involved in
get involved with
get married
get off work
get on with
get onto
get out
get out of hand
get out of trouble
get over
get ready
get the better of
get through
get to sleep
get up early
get well
give an account of
give away
give birth to
give credit
give evidence
give expression to
give in
give notice
give off
give out
give rise
give rise to
give support to
give thanks
give the game away
give to
give up on
give voice
glass eye
global network
global village
go about
go against
go all out
go along
go along with
go around
go away
go back
go back to
go beyond
go easy
go far
go for
go forward
go in
go in for
go into
go into battle
go into effect
go off
go off with
go on holiday
go on stage
go on strike
go on with
go out of business
go out of control
go over
go round
go round and round
go slow
go soft
go straight
go to
go to market
go to town
go to war
go together
go too far
go well with
go with
going to
gold bar
gold exchange standard
gold leaf
gold standard
good book
good deal
good enough
good faith
good guy
good health
good name
good news
good person
good turn
good word
goods lift
goods train
government employee
government minister
government office
government official
government revenue
Great Bear
Great Britain
great circle
great power
Great Wall
Green Party
ground ball
ground control
ground crew
ground level
ground plane
group theory
growth rate
growth ring
guard against
guest house
guest professor
guide dog
guide line
hair style
half hour
half price
hand and foot
hand back
hand down
hand in
hand over
hand roll
hang about
hang around
hang in the air
hang out
hang up
hang up the phone
happen to be
happen upon
happy hour
happy time
hard copy
hard drive
hard metal
hard time
hard up
hard water
hardly any
have an audience with|2
have an easy time
have faith in
have no choice
have no intention of
have no time for
have no use for
have not
have to do with
head down
head for
head office
health care
hear of
heart and soul
heart rate
heat content
heat control
heat energy
heat engine
heat source
heat supply
heat transfer
heat up
heat wave
heavy duty
heavy oil
heavy water
heavy weapon
help out|2
here and now
hide away
hide from
high and low
high blood pressure
high chair
high class
High Commission
high definition
high five
high interest
high interest rate
high level
high performance
high place
high pressure
high quality
high sea
high society
high speed
high temperature
historical record
hit back
hit it off
hit rate|2
hit the target
hold back
hold in
hold in check
hold off
hold on to
hold onto
hold out
hold together
hold up
hold water
hole in one
hole up
home address
home away from home
home base
home computer
home ground
home loan
home rule
home run
Home Secretary
hope for
horse race
hospital bed
hot line
hot money
hot plate
hot spring
hot up
hot water
hot weather
hour hand
house call
house fly
household name
housing development
human body
human face
human head
human relationship
hundred thousand
Ice Age
ice bag
ice chest
ice over
ice plant
ice sheet
identity element
if not
if only
if so
if you please
immediate cause
important person
in active service
in agreement
in agreement with
in all
in any case
in any event
in bad faith
in between
in black and white
in business
in care of
in charge
in company
in company with
in contact
in contrast to
in control of
in deep trouble
in deep water
in due course
in effect
in every possible way
in fashion
in force
in good condition
in good faith
in good order
in great demand
in great detail
in hand
programming
in itself
in kind
in light of
in line with
in love
in love with
in motion
in name
in name only
in no time
in no way
in office
in one breath
in one piece
in operation
in opposition to
in order
in order that
in particular
in place
in position
in power
in practice
in private
in reality
in response to
in season
in service
in short
in short order
in short supply
in silence
in single file
in that case
in that way
in the air
in the bag
in the beginning
in the capacity of
in the dark
in the evening
in the first place
in the know
in the light of
in the middle
in the name of
in the near future
in the open
in the presence of
in the red
in the same boat
in the second place
in the wake of
in the way
in the wind
in the wrong
in this
in this connection
in this way
in time
in time for
in total
in touch with
in turn
in view of
in writing
income account
income policy
income statement
independent of
industrial accident
industrial design
industrial injury
industrial park
industrial worker
information age
information agency
information desk
information science
information system
information theory
initial payment
initial point
initial price
initial stage
inside information
instrument of credit
insurance company
insurance policy
intelligence office
intend to
interest group
interested in
interested party
interested person
internal energy
internal force
internal injury
internal medicine
international call
international community
international court of justice
International Date Line
international fair
international law
international trade
international unit
introduce into
investment bank
issue an order
job application
job title
join up
joint conference
joint operation
joint project
joint statement
joint stock
jump out
jump over
jump the gun
jump the track
jump up
just as
just in case
just in time
just right
just the thing
justice department
Justice of the Peace
keep an eye on
keep away from
keep company with
keep cool
keep down
keep fit
keep in order
keep off
keep out
keep step with
keep the law
keep the peace
keep time
keep under
keep up
keep up with
keep warm
keep watch
key in
key point
key post
key word
kid around
kill off
kill time
kitchen waste
know for sure
know the score
knowledge base
Lady Day
lady of the house
Lake District
land area
land management
land of nod
land reform
land tax
large number
large scale
last day
last time
last year
later on
laugh away
law case
law court
law firm
law of the land
law school
lay down
lay in
lay low
lay off
lay out
lead away
lead by the nose
lead on
lead role
lead story
lead the way
leading figure
leading light
leading role
leaf through
League member
league table
lean against
lean forward
lean on
lean over
learn about
learn by heart
learn of
least value
leave behind
leave off
leave office
leave the country
leave word
Left Bank
left hand
left out
left over
left side
left wing
legal action
legal case
legal code
legal force
legal holiday
legal person
legal principle
legal responsibility
length of service
let alone
let blood
let down
let drop
let go
let go of
Let it be
let off
let out
let pass
let slip
letter of credit
letter paper
letter sheet
level off
level surface
level the score
Liberal Democrat
liberal education
Liberal party
lie down
lie in
lie in bed
lie in wait
lie in wait for
lie low
lie to
lie waste
life force
life form
lift off
lift up
light brown
light green
light industry
light machine gun
light meal
light music
light red
light source
light stick
light up
light water
light wave
like that
limit down
limit to
limit up
limited company
line break
line feed
line judge
line of battle
line of business
line of sight
line up
link together
link up
list price
listen in
listen to
little girl
live action
live it up
live together
live up to
living being
living person|2
living thing
loan rate
local area network
local police station
London stock exchange
long distance
long division
long for
long handle
long life
long line
long term
long time
long time ago
look ahead
look around
look as if
look back
look down
look down at
look down on
look down upon
look for trouble
look forward
look into
look over
look through
look towards
look up
look up to
look upon
lose face
lose it
lose money
lose no time
lose out
lose the way
lose touch with
lot number
lot of
lots and lots
confused
love letter
love song
low cost
low interest
low level
low point
low pressure
low speed
low status
low temperature
low water
machine code
machine language
machine room
main body
main class
main engine
main force
main group
main idea
main line
main point
main street
major general
major key
majority decision
majority party
make an error
make an offer
make certain
make clear
make contact
make do with
make every effort to
make fast
make full use of
make good
make into
make it
pay the rent|1723
for rent
rubber band|19
adapt to|11
sustain an injury|8
sustain economic growth
steak|7
sea turtle|36
a digital camera|36
the digital age
a steady job|16
breakthrough|14
public expenditure|2
cola|3
play a dominant role|14
resign from
vaccine|11
water conservation
sleeping pill|6
thick fog
intellectual property
brand new|4
postpone
a large vocabulary|10
tutor
cooperate|10
launch a satellite|2
tennis court|8
mall|2
shopping mall
get a promotion|34
sales promotion
yield to
a presentation ceremony|2
opening ceremony
be vulnerable to|5
an incentive to study|2
exceed the speed limit|19
be polite to|2
cultivate|14
sustainable|21
jealous|16
gradual|18
be desperate for|12
grey hair|2
enclose|15
give a lecture
aggressive behaviour|23
obey the law
mutual understanding|22
a mutual friend
nature reserve|4
reserve a table
coherent
the animal kingdom|4
play a prominent role|13
exaggerate|3
gain an insight into|8
a severe punishment|14
genuine leather|8
genuine concern
inhibit
be innocent of|6
terminate|5
a joint venture|7
tariff|10
dentist
a strong earthquake|20
seize an opportunity|16
seize the chance
be badly injured
undergo an operation
undergo training
the highlight of the trip
wander around|11
drought|3
computer virus|21
slogan|14
appraisal|11
referee|27
a pair of scissors|3
with enthusiasm|31
enthusiasm for
be anxious about|29
be anxious to do
giraffe|9
badminton|3
an inevitable result|10
no parking|19
summarize
be curious about|16
dumpling
a grain of sand|30
a major shareholder|41
to be precise|6
be grateful for|11
be grateful to
a controversial issue|10
overlook the sea|2
overlook a mistake
dessert|7
by subway|28
subway station
voyage|5
tackle a problem|10
fishing tackle
a strong competitor|17
utility bill|5
distributor|7
devote time to|28
nationality|3
data processing|11
test a hypothesis|11
put forward a hypothesis
visa|13
paradox
in reverse order
reverse a car
be convinced that|14
import and export|11
pay a deposit|19
apologize for|7
apologize to
departure time|10
cultural heritage|42
pedestrian
racial discrimination|8
discrimination against
a major supplier|3
ambiguous|10
under repair|2
a reliable source|7
reliable information
integrate into|9
integrate theory with practice
wedding reception|12
have a cough|5
a new recruit|5
do harm to|11
marathon
cultural diversity|29
a diversity of
suspend from|6
contradict|8
roast beef|2
quotation|3
modify a plan|38
hand in an assignment
elevator|28
a lack of motivation|23
corn oil|8
abundant|17
feasible|5
birth certificate|13
in essence
of the essence
freight|14
energetic|3
be rude to|7
do the laundry|28
be identical to|20
retail price|2
a retail store
make an outline|6
wholesale|6
make a reservation|3
a new immigrant
watermelon|17
conventional wisdom
frustrated|7
exclusive of|4
an exclusive interview
be upset about|30
firework
hesitate to ask for help|15
hesitate about
a market segment
selfish|20
reach a consensus|6
decline an invitation|2
compliment|19
ecology|5
a subtle difference|2
rainy season|25
solar energy
the solar system
mentor|6
a flat tyre|9
scenery|7
a flexible schedule
meet the criteria|12
criteria for selection
make a withdrawal|9
in summary|20
a brief summary
superficial|21
be disappointed with|9
be satisfied with|5
sincerely|65
teddy bear|2
bad publicity
be reluctant to leave|20
a strong correlation|3
correlation between
at random|28
a random sample
computer hardware|8
a legitimate reason|12
microwave oven|20
wildlife conservation|2
wildlife park
endangered|14
transcript|11
shipment|8
artificial light|2
an artificial smile
algorithm|3
relieved|9
memorize|41
sponsor an event|45
facilitate communication|30
emphasise the need for
a realistic goal|9
worse|2
sincere|4
customer loyalty|8
a loyalty card
paperwork|4
fill in a questionnaire|9
masterpiece|47
hunt for|11
on the internet|30
increase productivity|21
ecosystem|20
a valid reason|11
a man of integrity|8
academic integrity
warranty|12
a strong accent|45
feel lonely|8
pursue happiness|8
exhausted|3
prevalent
play the violin|6
awesome|9
reunion dinner
three times|9
take out the rubbish|28
a year-end bonus|22
indifferent|6
contaminate|7
stimulate the economy|4
stimulate interest
conceive of|13
technological innovation|5
in praise of|6
visit a website|11
go climbing|4
play chess|4
Chinese chess
baggage
protect privacy|7
folder|10
an obstacle to|14
endorse a product|30
a profound effect|3
win a scholarship
on merit|17
confuse A with B|5
volcano|8
persist in|4
vacancy|6
orientation week|15
live on campus|19
campus life
examiner|4
terminology|5
boiled egg|4
tourist destination|17
fertilizer|19
coupon|5
inherit a fortune|16
bankrupt|2
a defence mechanism|30
staff turnover|12
intersection
a piece of luggage
drop litter|11
citation|28
fulfil a promise|14
souvenir|3
a merger with|22
an urgent message|2
in urgent need of
misunderstand|2
carry out an audit|2
introduce oneself|72
bath towel|5
act accordingly|32
diminish in value|13
be explicit about|7
a colour printer|7
stubborn
pull the trigger|46
trigger an alarm
accessible to|3
sign a lease|24
a lifelong friendship|5
an ambitious plan
a bar of soap|45
exposure to sunlight|9
emergency exit|3
in a dilemma|5
a moral dilemma
give feedback|8
customer feedback
eraser|20
rubbish bin|2
recycling bin
feel isolated|21
be isolated from
unanimous|59
endure pain
gender equality|2
dialect|3
commute|6
be delighted to do|28
delegate a task|13
fancy dress|55
manipulate public opinion|28
jet lag|15
intervene in|22
a user interface|10
on the blackboard|16
overtime|2
feel awkward|20
an awkward question
allocate time to|9
tidy up|2
be optimistic about|2
globalization|39
glacier|15
a mobile device|8
transport infrastructure|30
a mature student|9
online marketing|8
an online survey
an online questionnaire
call an ambulance|14
extend a deadline|16
meet a deadline
miss a deadline
bus fare|7
prejudice against|24
dizzy|46
backup|7
feel embarrassed
elaborate on|4
transmit a signal|26
transmit data
be notable for|57
allergy|11
Beijing roast duck|34
compensate for|14
neglect to lock the door|59
an outgoing person|7
marine biology|10
be beneficial to|21
vegetarian|26
clarify a point|3
prey on|5
spend time doing|4
practise doing
suggest doing
finish doing
stop doing
start doing
keep doing
remember doing
forget doing
without doing
terminal building|18
extinct|43
renewable|11
in the moonlight|3
pessimistic
empirical research|5
empirical evidence
roommate|24
ask for a receipt|7
acknowledge receipt of
in contradiction to|14
prevail over|8
justice will prevail
reuse|15
be inherent in|11
have a chat|5
a cure for|11
a hunger for|25
be determined to do|12
bargain with|34
rigid control|7
freshman|11
bandage|8
neighbourhood|54
tram|14
prohibit someone from smoking|2
on vacation|8
beach volleyball|26
click on a link|11
the Pacific Ocean|6
accumulate experience|22
accumulate wealth
a good harvest|3
a substitute for sugar|25
a substitute teacher
a balanced diet|82
shampoo|46
workload|12
milestone|12
attain a goal|73
blue and white porcelain|34
password|16
be cautious about|42
the Lantern Festival|22
coincide with|2
canteen|5
resist temptation|19
the greenhouse effect|96
a successful entrepreneur|10
presume to give advice
higher education|5
a common occurrence|14
zebra crossing|6
maths teacher|18
take inventory|26
invoice|9
baby panda|70
giant panda
the ultimate in luxury|18
be opposed to|22
spicy|5
the ozone layer|13
an undergraduate degree|5
by ferry|46
PE|5
adjourn|10
be ashamed of|12
a gas leak|147
speculate about|7
aging|22
five yuan|11
social inequality|10
pharmacy|12
pronunciation|56
send an attachment|16
aisle seat|55
arouse controversy|49
refund|51
in plain English|2
detergent|7
renew a passport|13
a valid passport
be perceived as|14
hanger|111
make a breakthrough|64
a private tutor|110
cooperate with|12
cultivate the land|111
housekeeping|18
sustainable development|10
be jealous of|10
enrol|22
calligraphy|5
thermometer|6
automation|4
a subjective judgement|25
a coherent argument|64
resilience|19
cheers|25
logistics
exaggerate the problem|6
the Roman Empire|41
inhibit growth|26
surf the internet|13
terminate a contract|11
go to the dentist|14
a severe drought|44
is|29
elective|3
an advertising slogan|23
dormitory|13
performance appraisal|5
in ancient times|110
several times
set off fireworks|31
make dumplings|9
play badminton|55
to summarize|46
backpack|15
sore throat|81
toothache|96
intern|18
for dessert|22
boiled water|6
appetizer|18
marital status|35
a sole distributor|70
cashier|21
apply for a visa|75
pedestrian crossing|116
an ambiguous statement|20
teamwork|23
synonym|23
interviewee|80
go skating|10
run a marathon|6
fluency|99
fitting room|45
take the elevator|54
be abundant in|81
abundant evidence
a feasible plan|11
be exposed to|47
a freight train|13
air freight
plough|38
facial expression|12
semester|23
a wholesale market|27
be restricted to|8
be frustrated with|21
a runny nose|38
marine ecology|115
paraphrase|9
toothbrush|136
a superficial wound|48
experimenter|47
resign oneself to|24
abandon oneself to
contradict oneself
devote oneself to
distinguish oneself
occupy oneself
restrict oneself to
Yours sincerely|32
toothpaste|120
endangered species|13
an endangered species
be ready for shipment|34
a search algorithm|9
fasten your seat belt|68
biodiversity|81
Beijing Opera|25
get worse|52
a sincere apology|5
do the paperwork|26
deforestation|34
considerate|96
get dressed|95
under warranty|15
be prevalent among|110
a multinational corporation|44
painkiller|95
be indifferent to|7
baggage claim|97
hand baggage
create a folder|26
perseverance|61
an active volcano|77
fill a vacancy|12
confirm a booking|59
legal terminology|17
chairperson|2
go bankrupt|96
furnished|36
a citation from a book|115
souvenir shop|18
fancy doing|127
imagine doing
consider doing
appreciate doing
avoid doing
boarding pass
quotation marks|224
a spoonful of honey|197
timeline|6
a unanimous vote|84
be occupied with|56
be suspended from school|8
a pair of chopsticks|13
chopstick|51
overwhelmed|11
suffer from jet lag|26
work overtime|63
genetically modified food|35
charger|6
checkout|25
urbanization|33
economic globalization|28
consulate|62
homesick|8
tropical rainforest|51
a backup plan|161
food allergy|152
an allergy to
the Tang Dynasty|111
become extinct|165
renewable energy|8
be pessimistic about|3
adapter|146
in the neighbourhood|177
by tram|20
please find enclosed|55
a carbon footprint|65
well done|190
a heavy workload|25
reach a milestone|12
a certified accountant|5
unless otherwise stated|39
be flooded with|94
enter a password|6
willpower|72
a staff canteen|38
plagiarism|158
air conditioner|58
issue an invoice|76
rest assured|59
procrastination|228
PE class|11
PE teacher
adjourn until|11
encryption|169
an aging population|71
roughly speaking|61
be evenly distributed|120
contaminated water|24
takeaway|145
get a refund|10
enrol in a course|598
practise calligraphy
office automation|23
a logistics company|188
soy sauce|214
there is|22
my name is
class is over
elective course|2
a student dormitory|44
have a toothache|696
work as an intern|53
processed food|181
an illustrated book|222
the spirit of teamwork|280
water the flowers|132
brainstorm|65
the spring semester|575
protect biodiversity|1051
be considerate of|299
flatmate|909
fully furnished|217
make oneself understood|87
be strictly prohibited|102
be presumed innocent|349
well preserved|1076
be allowed to|196
the process of urbanization|169
feel homesick|130
every two weeks|775
be filled to capacity|61
overcome procrastination|214
the Yangtze River|23
data encryption|20
reinforced concrete|61
the younger generation|90
expiry date|53
be excluded from
be postponed until|90
a brainstorming session|123
be taken out of context|46
as indicated above|11
be adapted from|6
be possessed of|2
ethnic minorities|85
honesty is the best policy|46
it is evident that
go backpacking|3
be promoted to manager|61
customs|187
go through customs
customs officer
keep one's balance
driver's license
master's thesis
tuition fees
groceries
office hours
update one's resume
no vacancies
academic qualifications
inbox
minutes
take the minutes
travel expenses
fixed assets
assets and liabilities
raise funds
target customers
allocate resources
leadership skills
supervise students
import cars from Germany
impose tariffs on
commodity prices
keep things in perspective
research findings
alter one's plans
compensate workers for injuries
be confronted with
cultivate good habits
distribute leaflets
it emerges that
encounter difficulties
enhance one's ability
exceed expectations
exploit natural resources
exploit workers
extend one's thanks to
fulfil one's duty
as the name implies
impose one's views on others
justify one's decision
the end justifies the means
maintain one's balance
neglect one's duties
it occurs to me that
pursue one's dream
speculate in shares
the local authorities
trade barriers
set boundaries
push the boundaries of
under no circumstances
in certain circumstances
commitment to one's work
electronic components
take the consequences
for decades
three dimensions
carbon emissions
follow the guidelines
have implications for
tax incentives
on one's own initiative
intelligence services
good intentions
at regular intervals
the latest issue
merits and faults
overcome obstacles
equal opportunities
reach one's full potential
potential customers
job prospects
natural resources
human resources
a sequence of events
diverse cultures
daily essentials
identical twins
internal organs
internal affairs
with a few notable exceptions
persistent efforts
subsequent events
vital signs
two years hence
invade someone's privacy
greenhouse gases
burn fossil fuels
be shy with strangers
make friends with
talk to strangers
win someone's trust
morning exercises
hurt someone's feelings
do the chores
do the dishes
French fries
take turns
no littering
email
by email
email address
mooncake
local customs
Chinese characters
play the drums
follow the rules
school rules
as follows
break the rules
review lessons
memorize words
grammar rules
try one's best
change one's mind
grow vegetables
had better
send an email
best wishes
the wonders of the world
make up one's mind
be made of wood
leather shoes
Tian'anmen Square
fallen leaves
sunflower seeds
plant trees
water the plants
four seasons
ten minutes
eleven years old
fifteen minutes
twenty minutes
thirty days
hundreds of
thousands of
millions of
Father's Day
Mother's Day
Children's Day
big eyes
eye exercises
brush your teeth
bird's nest
potato chips
beef noodles
a box of biscuits
a pair of glasses
three meals a day
a bowl of noodles
new words
in other words
schoolbag
pack my schoolbag
play cards
wear glasses
a pair of shoes
sports shoes
a pair of socks
a pair of gloves
many things
white clouds
dry your hands
April Fool's Day
it's time to
years old
do sports
sports day
play games
collect stamps
wash the dishes
can't wait
make friends
let's go
I'm afraid so
all kinds of
what's new
traffic lights
what's wrong
between classes
here you are
how are you
that's all right
these days
in those days
are
there are
dairy products
at all costs
pay taxes
observe the rules
social skills
grow crops
Greek myths
living creatures
compared with
in the 21st century
ancient civilizations
table of contents
sports complex
the United Nations`;

/**
 * Running total of the gaps read so far, so after each line it holds that word's number. It starts
 * at 0 because a line without "|" adds 1, which gives "the" the number 1, "be" 2 and "and" 3. It
 * sits outside the callback because each number depends on the one before. The map below runs
 * once, when the module loads, and is what advances it; running the same mapping again without
 * resetting it to 0 would carry on from the last number instead of starting over.
 */
let wid = 0;
/**
 * Pairs come out in list order, with wid rising as long as each gap is positive. A wid is not an
 * array position: index plus one matches it only until the first gap above 1, at "engine|2", so
 * find a word by comparing wid, not by indexing. Splitting on '\n' alone is enough even if the
 * source is saved with CRLF, since template literals normalise line endings to LF. The first word
 * must stay on the same line as the opening backtick, because a leading line break would yield an
 * empty word numbered 1 and push the later numbers up. The readonly types are checked at compile
 * time only; nothing is frozen at run time.
 */
export const MOCK_WORD_TUPLES: readonly (readonly [wid: number, word: string])[] = WORDS.split('\n').map((line) => {
  // The default '1' applies only when there is no "|" at all, since split then returns one element
  // and gap is undefined. "engine|2" gives word "engine" and gap "2". A line ending in a bare "|"
  // gives gap '' instead, which bypasses the default and becomes 0, repeating the previous wid. A
  // blank line gives [''], so it still takes a number, with an empty word. Spaces, hyphens and
  // apostrophes inside a phrase are kept as written, and anything after a second "|" is dropped.
  const [word = '', gap = '1'] = line.split('|');
  // Number() is needed because gap is text and += would otherwise join strings. If "make it" has
  // number n, "pay the rent|1723" gets n + 1723, "for rent" n + 1724 and "rubber band|19" n +
  // 1743. A gap that is not numeric makes wid NaN, and it stays NaN for the rest of the list.
  // Editing one line shifts the words after it unless the next gap makes up for it: removing
  // "rubber band|19" means turning "adapt to|11" into "adapt to|30", and adding a word with gap 5
  // before "rubber band" means cutting its 19 to 14.
  wid += Number(gap);
  // The number is copied into the pair here, after the addition, so later changes to wid leave
  // earlier pairs as they are. The order, number first and then word, has to match the labelled
  // tuple type above. The declared type of the constant is also what lets this literal be checked
  // as a two-element tuple rather than as a plain array of mixed values.
  return [wid, word];
});
